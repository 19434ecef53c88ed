/*
 * Shortcuts for tests that store favourite teams and event alerts and then read back what is
 * there. Each writer runs in a transaction of its own, and the readers turn a whole table into an
 * object from id to `IsActive`. So a test can tell a row that was switched off, which gives false,
 * from one that is gone, which has no key.
 */
import { LocalTeamFavorite, favouriteTeamTable } from '@/events/preferences/favourite-tables'
import { LocalTeamFavorite_CreateOrUpdate, LocalTeamFavorite_Remove } from '@/events/preferences/favourite-teams'
import { LocalEventSubscription, subscriptionTable } from '@/events/preferences/subscription-table'
import { LocalEventSubscription_CreateOrUpdate } from '@/events/preferences/subscriptions'
import { db, transaction } from '@/platform/database/database'

export const addTeam = (GlobalId: string, Label = GlobalId) =>
  transaction((tx) => LocalTeamFavorite_CreateOrUpdate(LocalTeamFavorite({ GlobalId, Label }), tx))

export const removeTeam = (id: string) => transaction((tx) => LocalTeamFavorite_Remove(id, tx))

/**
 * Stores the given state whatever was there, unlike a tap on the bell, which reverses it.
 */
export const switchAlert = (EventExternalId: number, IsActive: boolean) =>
  transaction((tx) => LocalEventSubscription_CreateOrUpdate(LocalEventSubscription({ EventExternalId, IsActive }), tx))

/** Every row: is it active? */
export async function storedTeams(): Promise<Record<string, boolean>> {
  return Object.fromEntries((await favouriteTeamTable.all(db)).map((row) => [row.GlobalId, row.IsActive]))
}

/** Every row: is it active? */
export async function storedSubscriptions(): Promise<Record<number, boolean>> {
  return Object.fromEntries((await subscriptionTable.all(db)).map((row) => [row.EventExternalId, row.IsActive]))
}
