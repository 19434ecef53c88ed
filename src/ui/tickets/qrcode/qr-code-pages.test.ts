/*
 * Mounts the QR code page and the carousel around it against a real test database and a simulated
 * phone. Tickets, pictures and lines are stored first, the component is mounted, and polling waits
 * for its reads to arrive. The sharing tests replace the drawing of the picture by a promise that
 * the test settles, so taps, unmounting and faults can fall while a share is under way. The
 * carousel tests change or delete rows behind the mounted list and check which page it then shows
 * and what the customer is told.
 */
import '@/assets/styles.css'
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, describe, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { TicketType, ticketTypes } from '@/betting/model/ticket-type'
import { Html2PNG } from '@/device/element-picture'
import { db, transaction } from '@/platform/database/database'
import { setNow } from '@/platform/time/clock'
import type { Instant } from '@/platform/time/instant'
import { shownToast } from '@/platform/toast'
import { useDatabase } from '@/testing/database'
import { deferred } from '@/testing/deferred'
import { simulator } from '@/testing/simulator'
import { useZone } from '@/testing/zone'
import { InvalidateQRCode } from '@/tickets/operations/qr-code-removal'
import { agreeToDialogs } from '@/tickets/operations/testing/customer'
import { LocalTicketType_CreateOrUpdateAll } from '@/tickets/store/bet-types'
import { LocalTicketQRCode_CreateOrUpdate, replaceQRLines } from '@/tickets/store/qr-code-rows'
import { openLine } from '@/tickets/store/testing/fixtures'
import { LocalTicket, ticketTable } from '@/tickets/store/ticket-tables'
import QRCode_Block from './QRCode_Block.vue'
import QRCodeList_MB from './QRCodeList_MB.vue'
import { Set_QRCode_LocalTicketId } from './remembered-ticket'

vi.mock('@/device/element-picture', () => ({ Html2PNG: vi.fn() }))

useDatabase()
enableAutoUnmount(afterEach)

/**
 * The form in which storeTicket's default bytes, 1, 2 and 3, reach an image on the page; the drawn
 * picture uses it too, so stored, drawn and shared pictures can be compared with one constant.
 */
const PICTURE = 'data:image/png;base64,AQID'
const GENERAL_ERROR = 'Erro 06 : Aconteceu um erro ao processar o seu pedido. Por favor tente mais tarde!'
const attachTo = document.body
/**
 * Calls the reader again and again until the matcher holds or ten seconds have gone. It must be
 * awaited, and the reader must look things up afresh each time, not return a value found earlier.
 */
const eventually = <T>(read: () => T) => expect.poll(read, { timeout: 10_000 })

/**
 * Saves the ticket and its picture in one transaction and returns the ticket with its new Id,
 * which later calls need to find the row. An empty picture array stores a code without bytes.
 */
function storeTicket(values: Partial<LocalTicket> = {}, picture = [1, 2, 3]) {
  return transaction(async (tx) => {
    const ticket = LocalTicket({ Order: 1, IsQRCodeGenerated: true, TicketTypeId: TicketType.simple, ...values })
    const Id = await ticketTable.save(ticket, tx)
    await LocalTicketQRCode_CreateOrUpdate({ Id, QRCodeBinary: new Uint8Array(picture) }, tx)
    return { ...ticket, Id }
  })
}

const storeLines = ({ Id }: LocalTicket, codes: string[]) => {
  // Each line gets an outcome id of its own, made from its event code: "101" gives "O101".
  const lines = codes.map((EventCode) => openLine({ EventCode, SelectedOutcome_GlobalId: `O${EventCode}` }))
  return transaction((tx) => replaceQRLines(Id, lines, tx))
}

describe('a page', () => {
  test('lists every line of its code, however many', async () => {
    const ticket = await storeTicket()
    const codes = Array.from({ length: 12 }, (_, index) => String(101 + index))
    // Stored from 112 down to 101 while the page must list 101 up to 112, so the order of storage
    // can't make the test pass by chance.
    await storeLines(ticket, [...codes].reverse())
    const shown = mount(QRCode_Block, { props: { LocalTicket: ticket } })

    await eventually(() => shown.findAll('.info-1').map((heading) => /^\d+/.exec(heading.text())?.[0])).toEqual(codes)
    expect(shown.text()).not.toContain('Válido até')
  })

  // The stake is 10 and the odds are 1.5, 2 and 3. Simple adds them: 10 × 6.5 = 65. Combined
  // multiplies them: 10 × 9 = 90. Two of three adds the products of the pairs: 10 × (3 + 4.5 + 6)
  // = 135.
  test.each([
    [TicketType.simple, '', '65,00 €'],
    [TicketType.combined, '', '90,00 €'],
    [TicketType.multiple, 'twoOfThree', '135,00 €'],
  ])('promises what its lines give, not what was stored: %s', async (TicketTypeId, MultipleBetTypeId, winnings) => {
    const ticket = await storeTicket({ TicketTypeId, MultipleBetTypeId, BaseAmountId: 10, PotencialEarnings: 999 })
    const lines = [1.5, 2, 3].map((odd) =>
      openLine({ SelectedOutcome_Price: odd, SelectedOutcome_GlobalId: `O${odd}` }),
    )
    await transaction((tx) => replaceQRLines(ticket.Id, lines, tx))
    const shown = mount(QRCode_Block, { props: { LocalTicket: ticket } })

    // Checked straight after mounting, without polling: the stored 999 must not show even while
    // the lines are still being read.
    expect(shown.text()).not.toContain('999')
    await eventually(() => shown.text()).toContain(`Ganhos possíveis${winnings}`)
  })

  test("never shows one ticket's code or lines under another's title", async () => {
    await transaction((tx) => LocalTicketType_CreateOrUpdateAll(ticketTypes, tx))
    const first = await storeTicket()
    await storeLines(first, ['101'])
    // A code with no bytes makes the page fall back to the dummy image, which tells this ticket's
    // picture apart from the first one's.
    const withoutPicture = await storeTicket({ Order: 2, TicketTypeId: TicketType.combined }, [])
    const shown = mount(QRCode_Block, { props: { LocalTicket: first } })
    const pictures = () => shown.findAll('.qr-code-image img').map((image) => image.attributes('src'))
    expect(pictures()).toEqual([])
    await eventually(pictures).toEqual([PICTURE])

    await shown.setProps({ LocalTicket: withoutPicture })
    // Setting the props waits only for the next render, not for the database. The old picture and
    // lines must be gone by then, or the second title would stand above the first ticket's code
    // for a moment.
    expect(pictures()).toEqual([])
    expect(shown.text()).not.toContain('101')
    await eventually(pictures).toEqual([expect.stringContaining('DummyQRCode')])
    expect(shown.text()).toContain('Combinada')
  })

  test("explains why a bet can't go on paper", async () => {
    // Agrees to whatever is asked and collects the messages. Even with that consent the paper
    // callback must not be called.
    const dialogs = agreeToDialogs()
    const SimulatePaperTicket = vi.fn()
    const shown = mount(QRCode_Block, { props: { LocalTicket: await storeTicket(), SimulatePaperTicket } })

    await shown.get('.paper-link').trigger('click')
    expect(dialogs).toEqual([expect.stringMatching(/^Atenção: .* apenas deverá gerar QR Code\.$/)])
    expect(SimulatePaperTicket).not.toHaveBeenCalled()
  })
})

describe('sharing', () => {
  const icon = page.getByRole('button', { name: 'Partilhar bilhete 1' })

  /** Taps the icon twice. The picture is drawn when the test says so. */
  async function beginShare() {
    const drawing = deferred<string>()
    let drawn = ''
    // Copies the element's HTML at the moment the drawing is asked for, since that is what would
    // end up in the picture. The lookup by id works only because the page is attached to the
    // document.
    vi.mocked(Html2PNG).mockImplementation((id) => {
      drawn = document.getElementById(id)?.innerHTML ?? ''
      return drawing.promise
    })
    const ShareQRCode = vi.fn()
    const shown = mount(QRCode_Block, { props: { LocalTicket: await storeTicket(), ShareQRCode }, attachTo })
    await eventually(() => icon.query()).not.toBeNull()
    const button = icon.element() as HTMLElement
    button.click()
    // The second tap comes in the same turn, before the page can render again, so a button that is
    // only hidden or disabled by rendering would not stop it.
    button.click()
    await eventually(() => drawn).toContain('Bilhete 1')
    // The drawn part holds no buttons and no spinner, though the page itself shows progress at
    // that same time.
    expect(drawn).not.toMatch(/<button|spin/)
    expect(page.getByRole('progressbar').query()).not.toBeNull()
    return { shown, drawing, ShareQRCode }
  }

  test("hands over one file, named by the phone's clock, and reports once", async () => {
    await useZone('Atlantic/Azores')
    // The Azores are one hour behind UTC in early March, so 19:30:07Z becomes 18:30:07 in the file
    // name.
    setNow('2021-03-05T19:30:07Z' as Instant)
    const { drawing, ShareQRCode } = await beginShare()
    drawing.resolve(PICTURE)

    await eventually(() => icon.query()).not.toBeNull()
    const file = 'file:///KestrinQRCodes/Kestrin_Aposta_20210305183007.png'
    expect(simulator.callsOf('sharing.share')).toEqual([[{ subject: '', file }]])
    // The shared file still had the whole picture when the sheet received it, and the next check
    // finds the storage empty: removal comes after sharing, not before.
    expect(simulator.sharedFiles).toEqual([PICTURE])
    expect(simulator.files.size).toBe(0)
    expect(ShareQRCode).toHaveBeenCalledOnce()
  })

  // Each row has a name, the step that breaks something once drawing has begun, and the toast
  // expected. A string returned by the step replaces the picture; undefined as the toast means
  // that none may appear.
  test.each<[string, () => string | void, string | undefined]>([
    [
      'the drawing fails',
      () => {
        throw new Error('No canvas')
      },
      GENERAL_ERROR,
    ],
    ['the picture is empty', () => 'data:,', 'No file was found!'],
    ['the disk is full', () => simulator.fail('files.save', 'No space left'), 'No space left'],
    ['the save fails without a word', () => simulator.fail('files.save', ''), GENERAL_ERROR],
    ['there is no storage', () => simulator.remove('files'), GENERAL_ERROR],
    ['the sheet fails', () => simulator.fail('sharing.share'), undefined],
    [
      'the sheet is closed',
      () => void vi.spyOn(simulator.phone.sharing!, 'share').mockResolvedValue('cancelled'),
      undefined,
    ],
    ['there is no sheet', () => simulator.remove('sharing'), undefined],
  ])('when %s, the icon is back, no file stays and no share is reported', async (_, goWrong, toast) => {
    const { drawing, ShareQRCode } = await beginShare()
    // Running the step inside a promise turns a thrown error into a rejection, which then rejects
    // the drawing. Steps that return nothing let the drawing succeed with the normal picture, so
    // the fault strikes later, at the save or the sheet.
    Promise.resolve()
      .then(goWrong)
      .then((picture) => drawing.resolve(picture ?? PICTURE), drawing.reject)

    // The icon's return marks the end of the attempt; only then do the checks that nothing was
    // left, shared or reported mean anything.
    await eventually(() => icon.query()).not.toBeNull()
    expect(shownToast.value?.text).toBe(toast)
    expect(simulator.sharedFiles).toEqual([])
    expect(simulator.files.size).toBe(0)
    expect(ShareQRCode).not.toHaveBeenCalled()
  })

  test("a file that can't be deleted doesn't spoil the share", async () => {
    const { drawing, ShareQRCode } = await beginShare()
    // Set after the drawing has begun but before it is delivered, so the save and the sheet work
    // and only the cleanup fails. That failure is logged, not thrown, and the result stays true.
    simulator.fail('files.remove')
    drawing.resolve(PICTURE)

    await eventually(() => ShareQRCode).toHaveBeenCalledOnce()
    expect(shownToast.value).toBeUndefined()
  })

  test('no sheet opens over another screen', async () => {
    const { shown, drawing } = await beginShare()
    shown.unmount()
    drawing.resolve(PICTURE)

    // A timer runs after the promise callbacks that are already queued, so a save that followed
    // directly from the drawing would have been recorded by now.
    await new Promise((resolve) => setTimeout(resolve))
    expect(simulator.callsOf('files.save')).toEqual([])
  })
})

describe('the carousel', () => {
  async function showCodes(rememberedOrder: number) {
    const ids = new Map<number, number>()
    // Rows are stored from order 4 down to 1, so ids run against the order of the pages. Ticket 2
    // has no valid code, which leaves pages for 1, 3 and 4.
    for (const Order of [4, 3, 2, 1]) ids.set(Order, (await storeTicket({ Order, IsQRCodeGenerated: Order !== 2 })).Id)
    await transaction((tx) => Set_QRCode_LocalTicketId(ids.get(rememberedOrder) ?? 0, tx))
    const shown = mount(QRCodeList_MB, { attachTo })
    await eventually(() => shown.findAll('h2').map((title) => title.text().at(-1))).toEqual(['1', '3', '4'])
    const dot = () => shown.find('[aria-current]').element.ariaLabel
    return { shown, dot, idOf: (order: number) => ids.get(order) ?? 0 }
  }

  // With pages for tickets 1, 3 and 4, ticket 3 is the second of three. Ticket 2 has no page, so
  // remembering it opens the first, as remembering none does.
  test.each([
    ['none', 0, '1 de 3'],
    ['one with a code', 3, '2 de 3'],
    ['one that has lost its code', 2, '1 de 3'],
  ])('opens at the right page when the remembered ticket is %s', async (_, order, expected) => {
    const { dot } = await showCodes(order)
    await eventually(dot).toBe(expected)
  })

  // After the name come the remembered order, the order of the ticket whose page is open, and the
  // order of another that loses its code first.
  test.each([
    ['the remembered one', 4, 4, 1],
    ['the first, with none remembered', 0, 1, 4],
    ['the first, when the remembered one has lost its code', 2, 1, 4],
  ])(
    'stays when another code goes, and tells once when its own does, before it shows the next: %s',
    async (_, remembered, own, other) => {
      const { dot, idOf } = await showCodes(remembered)
      // The dialog stays unanswered until the test resolves this, which gives time to check what
      // the screen does behind it.
      const answer = deferred<boolean>()
      const told: string[] = []
      simulator.answerDialogs(({ message }) => {
        told.push(message)
        return answer.promise
      })
      await transaction((tx) => InvalidateQRCode(idOf(other), tx))
      // Losing ticket 1 leaves 3 and 4, so the open page 4 becomes the second of two. Losing
      // ticket 4 leaves 1 and 3, and page 1 stays first.
      await eventually(dot).toBe(own === 4 ? '2 de 2' : '1 de 2')
      expect(told).toEqual([])

      await transaction((tx) => ticketTable.delete(idOf(own), tx))
      await eventually(() => told).toEqual(['Este QR Code deixou de ser válido.'])
      // Only ticket 3 still has a code. Giving it a new order while the dialog is open shows that
      // the list keeps reading without asking a second time.
      await transaction((tx) => ticketTable.update(idOf(3), { Order: 1 }, tx))
      await eventually(() => document.querySelector('h2')?.textContent).toBe('Bilhete 1')
      // The heading is already in the document, but a query by role skips what is hidden from the
      // customer. The next code may be reachable only after the answer.
      expect(page.getByRole('article').query()).toBeNull()

      answer.resolve(true)
      await eventually(() => page.getByRole('article').query()?.textContent).toContain('Bilhete 1')
      expect(told).toHaveLength(1)
    },
  )

  test('shows the next code where the one that the customer had turned to was lost', async () => {
    const { dot, idOf } = await showCodes(0)
    const told = agreeToDialogs()
    await page.getByRole('button', { name: '2 de 3' }).click()
    await eventually(dot).toBe('2 de 3')
    await transaction((tx) => InvalidateQRCode(idOf(3), tx))
    // Tickets 1 and 4 remain, so the second page is now ticket 4: the carousel keeps its place
    // instead of going back to the first.
    await eventually(dot).toBe('2 de 2')
    expect(told).toHaveLength(1)
  })

  test('a failed read is not told as "no codes", and can be tried again', async () => {
    await storeTicket()
    // Set after the ticket is stored and for one query only, so the first read by the list fails
    // and the retry goes through to the database.
    vi.spyOn(db, 'query').mockRejectedValueOnce(new Error('disk I/O error'))
    const errorHandler = vi.fn()
    const shown = mount(QRCodeList_MB, { attachTo, global: { config: { errorHandler } } })

    await eventually(() => shown.text()).toContain('Não foi possível carregar')
    expect(errorHandler).toHaveBeenCalledOnce()
    await shown.get('.btn').trigger('click')
    await eventually(() => shown.text()).toContain('Bilhete 1')
  })

  test('reads the lines again at a refresh, without taking the code off the screen', async () => {
    const { shown, idOf } = await showCodes(1)
    await eventually(() => shown.findAll('.qr-code-image img').length).toBe(3)
    const code = shown.get('.qr-code-image img').element
    // The record made here only carries the Id; the stored ticket itself isn't touched.
    await storeLines(LocalTicket({ Id: idOf(1) }), ['777'])

    await shown.setProps({ Refresh: true })
    await eventually(() => shown.text()).toContain('777')
    // An image that had been taken out and drawn again would be a new element, and this one would
    // no longer be connected.
    expect(code.isConnected).toBe(true)
  })
})
