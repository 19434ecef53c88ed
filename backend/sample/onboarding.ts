/*
 * Holds the introductory pages as plain records and reads a page's picture from disk when asked.
 */
import { readFile } from 'node:fs/promises'
import { join } from 'node:path'
import type { OnboardingItem_Data } from '@/communications/onboarding-records'

/**
 * `picture` is a bare file name, which has to exist in the `pictures` folder for `readPicture` to
 * find it.
 */
export const onboardingPages: (OnboardingItem_Data & { picture: string })[] = [
  {
    OnboardingItemId: 1,
    Title: 'Todos os eventos, na palma da mão',
    Subtitle: 'Futebol, ténis, ciclismo e mais 13 modalidades, com as cotas do momento.',
    picture: 'odd.png',
  },
  {
    OnboardingItemId: 2,
    Title: 'Prepare o seu bilhete',
    Subtitle: 'Junte prognósticos, escolha o montante e veja os ganhos possíveis.',
    picture: 'ticket.png',
  },
  {
    OnboardingItemId: 3,
    Title: 'Gere o QR Code e aposte',
    Subtitle: '',
    picture: 'qr-code.png',
  },
  {
    OnboardingItemId: 4,
    Title: 'Siga as suas equipas',
    Subtitle: 'Marque favoritos e receba um alerta antes de cada jogo.',
    picture: 'teams.jpg',
  },
]

/**
 * The path starts from this module's own folder, so the working directory doesn't matter. The
 * promise rejects if the file can't be read.
 */
export const readPicture = (file: string) => readFile(join(import.meta.dirname, 'pictures', file))
