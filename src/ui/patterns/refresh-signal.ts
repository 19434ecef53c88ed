import { readonly, ref } from 'vue'

/** For a block's `Refresh` input, whose value means nothing: each flip makes the block read again. */
export function refreshSignal() {
  const signal = ref(false)
  const flip = () => void (signal.value = !signal.value)
  return [readonly(signal), flip] as const
}
