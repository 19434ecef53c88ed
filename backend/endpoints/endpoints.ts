/*
 * Joins the answers of the separate areas and indexes them by path. If two shared a path, the one
 * later in the list would win.
 */
import type { Answer } from './answer'
import { communicationAnswers } from './communications'
import { eventAnswers } from './events'
import { favouriteAnswers } from './favourites'
import { syncAnswers } from './sync'
import { ticketAnswers } from './tickets'

const answers = [...ticketAnswers, ...syncAnswers, ...eventAnswers, ...communicationAnswers, ...favouriteAnswers]

/**
 * Keeps the separate types of the answers, which the map widens.
 */
export type AnsweredEndpoint = (typeof answers)[number]

/** By their paths after "screenservices/". */
export const endpoints: ReadonlyMap<string, Answer> = new Map(answers.map((answer) => [answer.path, answer]))
