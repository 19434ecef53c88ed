import type { Component } from 'vue'
import { readAddress, screens } from '@/app/core/addresses'
import type { Destination } from '@/platform/pages/pages'

// Every screen is a chunk of its own, found by the name of its file. A "…Page" is what several screens share.
const files = import.meta.glob<Component>(['./screens/**/*.vue', '!**/*Page.vue'], { import: 'default' })
const loaderOf = (name: string) => Object.entries(files).find(([path]) => path.endsWith(`/${name}.vue`))?.[1]

export function destinationOf(address: string): Destination | undefined {
  const found = readAddress(address)
  const load = found && loaderOf(found.name)
  if (!found || !load) return undefined
  const { flow, isTransient, startsAfresh } = screens[found.name]
  return { name: found.name, inputs: found.inputs, flow, isTransient, startsAfresh, load }
}
