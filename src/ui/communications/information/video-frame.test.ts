import { expect, test } from 'vitest'
import { LinkType } from '@/betting/model/information-item-type'
import { InformationItemLink } from '@/betting/model/information-items'
import { playsInFrame } from './video-frame'

test.each([
  ['https://video.example.org/embed/1', LinkType.video, true],
  ['https://video.example.org/embed/1', LinkType.other, false],
  ['https://video.example.org/embed/1', 0, false],
  ['http://video.example.org/embed/1', LinkType.video, false],
  ['https://localhost/Kestrin/Simulator', LinkType.video, false],
  ['HTTPS://video.example.org@LOCALHOST:443/', LinkType.video, false],
  ['https:Kestrin/Simulator', LinkType.video, false],
  ['//video.example.org/embed/1', LinkType.video, false],
  ['javascript:alert(1)//https://example.org', LinkType.video, false],
  ['data:text/html,<script>alert(1)</script>', LinkType.video, false],
  ['https://', LinkType.video, false],
])('%s as a link of kind %i gets a frame: %s', (URL, LinkTypeId, isFramed) => {
  expect(playsInFrame(InformationItemLink({ URL, LinkTypeId }), 'https://localhost')).toBe(isFramed)
})
