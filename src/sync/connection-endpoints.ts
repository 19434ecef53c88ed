import { endpoint } from '@/platform/backend/endpoint'
import { Bool } from '@/platform/records/kinds'

/** Whether the server can be used, as the splash and the page without service ask. */
export const connectionTests = {
  Splash: endpoint('Kestrin/Common/Splash/ActionTestConnection', {}, { IsSuccess: Bool }),
  AppUnavalilable: endpoint('Kestrin/Common/AppUnavalilable/ActionTestConnection', {}, { IsSuccess: Bool }),
}
