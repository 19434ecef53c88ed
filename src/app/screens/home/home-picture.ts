/*
 * Works out the picture's address once, when the module is loaded.
 */
import { pictureAddress } from '@/assets/picture-address'

export const HOME_PICTURE = pictureAddress('Kstrin_ModalitiesIMG_Res.Football_02.jpg')
