import type { OnboardingItem_Data } from '@/communications/onboarding-records'
import type { NumberPicture } from '../pages/pictures'

export const onboardingPages: (OnboardingItem_Data & { picture: NumberPicture })[] = [
  {
    OnboardingItemId: 1,
    Title: 'Todos os eventos, na palma da mão',
    Subtitle: 'Futebol, ténis, ciclismo e mais 13 modalidades, com as cotas do momento.',
    picture: { number: 1, width: 900, height: 500, colour: '#c20e1a', format: 'png' },
  },
  {
    OnboardingItemId: 2,
    Title: 'Prepare o seu bilhete',
    Subtitle: 'Junte prognósticos, escolha o montante e veja os ganhos possíveis.',
    picture: { number: 2, width: 600, height: 600, colour: '#29242d', format: 'png' },
  },
  {
    OnboardingItemId: 3,
    Title: 'Gere o QR Code e aposte',
    Subtitle: '',
    picture: { number: 3, width: 600, height: 900, colour: '#08731a', format: 'png' },
  },
  {
    OnboardingItemId: 4,
    Title: 'Siga as suas equipas',
    Subtitle: 'Marque favoritos e receba um alerta antes de cada jogo.',
    picture: { number: 4, width: 600, height: 600, colour: '#d98200', format: 'jpeg' },
  },
]
