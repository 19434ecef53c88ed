/**
 * Holds two flat tables of fixed texts, looked up by key, with no code that fills in or chooses
 * among them. A dot in a key is part of the key: `messages['AppInitError.Generic']` finds a text,
 * while there is no `messages.AppInitError`. The generic and the resources error read the same but
 * are separate entries, so a new wording has to go into both. `as const` gives each key its
 * literal text as type, so changing a text changes that type too; it freezes nothing at run time.
 */
export const messages = {
  UpgradeComplete: 'A sua aplicação foi atualizada para a versão mais recente.',
  'AppInitError.Generic':
    'Ocorreu um erro durante a atualização da sua aplicação. Para voltar a atualizar reinicie a aplicação.',
  'AppInitError.Resources':
    'Ocorreu um erro durante a atualização da sua aplicação. Para voltar a atualizar reinicie a aplicação.',
  'AppInitError.DataModel':
    'Ocorreu um erro durante a atualização da sua aplicação. Para voltar a atualizar reinicie a aplicação. Se o problema persistir, poderá reinstalar a aplicação mas irá perder a informação guardada.',
  OpenElsewhere: 'A aplicação já está aberta noutra janela. Feche-a e tente novamente.',
  GeneralError: 'Aconteceu um erro ao processar o seu pedido. Por favor tente mais tarde!',
} as const

/** The service's texts for what the app doesn't have: forms that check types, and forced updates. */
export const languageResources = {
  'Validation.Mandatory': 'Required field!',
  'Validation.Integer': 'Integer expected!',
  'Validation.LongInteger': 'Integer expected!',
  'Validation.Decimal': 'Decimal expected!',
  'Validation.Currency': 'Currency expected!',
  'Validation.Date': 'Date expected!',
  'Validation.Time': 'Time expected!',
  'Validation.DateTime': 'DateTime expected!',
  'Validation.Text': 'Text expected!',
  'Validation.PhoneNumber': 'Phone Number expected!',
  'Validation.Email': 'Email expected!',
  UpgradeRequired: 'A sua aplicação necessita ser atualizada, clique aqui para avançar.',
  UpgradeRequiredDataLoss:
    'A sua aplicação necessita ser atualizada. Poderá perder a informação que não foi guardada. Por favor clique aqui para avançar.',
} as const
