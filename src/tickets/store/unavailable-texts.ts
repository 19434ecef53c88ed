/**
 * Builds the Portuguese messages that name the events, markets or selections no longer open for
 * betting. Each list of names passes through `joined`, which drops duplicates, and the number left
 * decides between singular and plural wording.
 */
type Names = readonly string[]

/** "A, B e C", each name once. */
export function Ticket_ValidateErrors_GetObjectString(AuxObject_List: Names) {
  // A `Set` keeps the first occurrence of each name in place: B, A, B becomes "B e A".
  const names = [...new Set(AuxObject_List)]
  const last = names.pop() ?? ''
  // Must follow the `pop`, which has already taken one name out: nothing left means there was one
  // name. An empty list counts as single too.
  const IsSingleRecord = names.length === 0
  return { ObjectsString: IsSingleRecord ? last : `${names.join(', ')} e ${last}`, IsSingleRecord }
}

const joined = Ticket_ValidateErrors_GetObjectString

export function Ticket_FormatMessage_RetailSalesClosed(EventCodes_List: Names): string {
  const { ObjectsString: events, IsSingleRecord } = joined(EventCodes_List)
  return IsSingleRecord
    ? `O evento ${events} já não está disponível para apostar.`
    : `Os eventos ${events} já não estão disponíveis para apostar.`
}

export function Ticket_FormatMessage_SuspendedEvents(EventCodes_List: Names): string {
  const { ObjectsString: events, IsSingleRecord } = joined(EventCodes_List)
  return IsSingleRecord
    ? `O evento ${events} não está disponível. O seu prognóstico não está disponível para aposta. Por favor, elimine-o do seu bilhete.`
    : `Os eventos ${events} não estão disponíveis. Os seus prognósticos não estão disponíveis para aposta. Por favor, elimine-os do seu bilhete.`
}

export function Ticket_FormatMessage_SuspendedMarkets(names: {
  AuxEventCode_List: Names
  AuxMarketTypes_List: Names
}): string {
  const { ObjectsString: markets, IsSingleRecord } = joined(names.AuxMarketTypes_List)
  // Markets and events are counted separately, so two markets of one event read "Os tipos de
  // aposta A e B do evento 101".
  const events = ofEvents(names.AuxEventCode_List)
  if (IsSingleRecord) {
    return `O tipo de aposta ${markets} ${events} encontra-se suspenso. Por favor, elimine-o do seu bilhete.`
  }
  // The word pairs markets with events in order, so it is added only when both are plural after
  // duplicates are dropped.
  const respectively = joined(names.AuxEventCode_List).IsSingleRecord ? '' : ' respectivamente'
  return `Os tipos de aposta ${markets} ${events}${respectively} encontram-se suspensos. Por favor, elimine-os do seu bilhete.`
}

export function Ticket_FormatMessage_SuspendedPrognostics(names: {
  EventCodes_List: Names
  Prognostics_List: Names
}): string {
  // The verb follows the number of selections, while `ofEvents` picks its own article from the
  // number of events.
  const { ObjectsString: selections, IsSingleRecord } = joined(names.Prognostics_List)
  const events = ofEvents(names.EventCodes_List)
  return IsSingleRecord
    ? `O prognóstico ${selections} ${events} encontra-se suspenso. Este prognóstico não está disponível para aposta. Por favor, elimine-o do seu bilhete.`
    : `Os prognósticos ${selections} ${events} encontram-se suspensos. Estes prognósticos não estão disponíveis para aposta. Por favor, elimine-os do seu bilhete.`
}

function ofEvents(codes: Names) {
  const { ObjectsString, IsSingleRecord } = joined(codes)
  return `${IsSingleRecord ? 'do evento' : 'dos eventos'} ${ObjectsString}`
}
