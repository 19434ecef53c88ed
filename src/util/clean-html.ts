import DOMPurify from 'dompurify'

const words = (text: string) => text.split(/\s+/)

const TAGS = words(`p div span br hr h1 h2 h3 h4 h5 h6 blockquote pre code address center figure figcaption
  section article b strong i em u s strike del ins mark small big sub sup abbr cite q font a img
  ul ol li dl dt dd table caption colgroup col thead tbody tfoot tr th td`)

// No class and no id: with the app's own, a text could pose as a dialog.
const ATTRIBUTES = words(`href src alt title lang dir style width height align valign color size
  start reversed type value colspan rowspan span scope border cellpadding cellspacing bgcolor`)

// Nothing that fetches, or takes an element out of the text's flow.
const PLAIN_STYLES = [
  /^(color|background-color|width|max-width|height|line-height|vertical-align|float|list-style-type)$/,
  /^(font|text|margin|padding)-/,
  /^border-(collapse|spacing|(top|right|bottom|left)-(width|style|color))$/,
]

/** What may enter the page of a fragment from outside: text, lists, tables, images, links and plain styling. */
export function cleanHtml(html: string): DocumentFragment {
  const cleaned = DOMPurify.sanitize(html, {
    ALLOWED_TAGS: TAGS,
    ALLOWED_ATTR: ATTRIBUTES,
    ALLOW_DATA_ATTR: false,
    ADD_FORBID_CONTENTS: ['button', 'select', 'textarea'],
    RETURN_DOM_FRAGMENT: true,
  })
  const fragment = cleaned ?? new DocumentFragment()
  for (const { style } of fragment.querySelectorAll<HTMLElement>('[style]')) {
    for (const property of Array.from(style)) {
      if (!PLAIN_STYLES.some((plain) => plain.test(property))) style.removeProperty(property)
    }
  }
  return fragment
}
