/*
 * Turns a received push message into a stored alert and tells the caller which topic it had.
 * Notification_Handle picks the topic and hands event alerts to AlertNotification_Handle, which
 * has all fields read and checked before it opens a transaction. The helpers report a bad field by
 * throwing. That error is caught in one place and becomes ErrorMSG, so a faulty message ends in
 * the log.
 */
import { transaction } from '@/platform/database/database'
import { messageOf } from '@/platform/exceptions'
import { log } from '@/platform/log'
import type { Instant } from '@/platform/time/instant'
import { readInstant } from '@/platform/time/reading'
import type { LocalAlert } from './alert-records'
import { LocalAlert_CreateOrUpdate } from './alerts'
import type { NotificationData } from './notification-records'
import { NotificationTopic } from './notification-topic'

/** Gives the message's topic; none when it is unknown, or when its alert couldn't be stored. */
export async function Notification_Handle(message: NotificationData): Promise<NotificationTopic | ''> {
  const topic = valueOf(message, 'NotificationTopic')
  // Only the topic goes back; a favourite team's message stores nothing.
  if (topic === NotificationTopic.FavoriteTeam) return topic
  if (topic !== NotificationTopic.EventAlert) return ''

  const { Success, ErrorMSG } = await AlertNotification_Handle(message)
  if (!Success) log.error('Notification', ErrorMSG)
  return Success ? topic : ''
}

/** Stores the alert as unread, also one that the user had read. */
export async function AlertNotification_Handle(message: NotificationData) {
  try {
    const alert = alertOf(message)
    await transaction((tx) => LocalAlert_CreateOrUpdate(alert, tx))
    return { Success: true, ErrorMSG: '' }
  } catch (error) {
    return { Success: false, ErrorMSG: messageOf(error) }
  }
}

function alertOf(message: NotificationData): LocalAlert {
  const id = requiredValueOf(message, 'AlertId')
  const AlertId = Number(id)
  // The pattern is needed because Number is lenient: "1e3" gives 1000 and " " gives 0. Digits
  // alone can still spell zero, or a value beyond 2^53 - 1, where different ids would round to the
  // same number.
  if (!/^\d+$/.test(id) || AlertId === 0 || !Number.isSafeInteger(AlertId)) throw new Error('AlertId invalid')
  const ActivationDateTime = instantIn(message, 'ActivationDateTime')
  const DeActivationDateTime = instantIn(message, 'DeActivationDateTime')

  const { Title, Body } = message
  return { AlertId, Title, Subtitle: Body, ActivationDateTime, DeActivationDateTime, Read: false }
}

function instantIn(message: NotificationData, key: string): Instant {
  const instant = readInstant(requiredValueOf(message, key))
  if (!instant) throw new Error(`${key} invalid`)
  return instant
}

/**
 * The first pair with the key counts, and a missing key gives the same result as an empty value.
 */
function valueOf(message: NotificationData, key: string) {
  return message.DataKeyValues.find((entry) => entry.Key === key)?.Value ?? ''
}

function requiredValueOf(message: NotificationData, key: string) {
  const value = valueOf(message, key)
  if (value === '') throw new Error(`${key} missing`)
  return value
}
