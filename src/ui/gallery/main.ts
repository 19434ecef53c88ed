/*
 * Installs the phone that was found before it mounts the gallery in `#gallery`.
 */
import '@/assets/styles.css'
import { createApp } from 'vue'
import { findPhone } from '@/platform/phone/find-phone'
import { installPhone } from '@/platform/phone/phone'
import Gallery from './Gallery.vue'

installPhone(await findPhone())
createApp(Gallery).mount('#gallery')
