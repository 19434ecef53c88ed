/*
 * Gives teams and competitions the same three operations, so that one chooser can serve both.
 * Reads go straight to `db`, while each change runs in a transaction of its own and is handed its
 * `tx`. The returned promise is the transaction's, so the caller can wait for the change and hear
 * of a failure.
 */
import {
  GetLocalCompetitionFavorites,
  LocalCompetitionFavorite_CreateOrUpdate,
  LocalCompetitionFavorite_Delete,
} from '@/events/preferences/favourite-competitions'
import { LocalCompetitionFavorite, LocalTeamFavorite } from '@/events/preferences/favourite-tables'
import {
  GetLocalTeamFavorites,
  LocalTeamFavorite_CreateOrUpdate,
  LocalTeamFavorite_Remove,
} from '@/events/preferences/favourite-teams'
import { db, transaction } from '@/platform/database/database'
import type { Chosen, Competition, Team } from '@/ui/events/browse/search/teams-and-competitions'

export const favouriteTeams: Chosen<Team> = {
  read: () => GetLocalTeamFavorites(db),
  add: (team) => transaction((tx) => LocalTeamFavorite_CreateOrUpdate(LocalTeamFavorite(team), tx)),
  remove: (GlobalId) => transaction((tx) => LocalTeamFavorite_Remove(GlobalId, tx)),
}

export const favouriteCompetitions: Chosen<Competition> = {
  read: () => GetLocalCompetitionFavorites(db),
  add: (competition) =>
    transaction((tx) => LocalCompetitionFavorite_CreateOrUpdate(LocalCompetitionFavorite(competition), tx)),
  // Deletes, where a team is merely taken off: the tests find a removed team's row still there
  // with `IsActive` false.
  remove: (GlobalId) => transaction((tx) => LocalCompetitionFavorite_Delete(GlobalId, tx)),
}
