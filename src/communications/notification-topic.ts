/** `EventAlert` is also the name of the push topic that the app subscribes to. */
export const NotificationTopic = { FavoriteTeam: 'FavoriteTeam', EventAlert: 'EventAlert' } as const
export type NotificationTopic = (typeof NotificationTopic)[keyof typeof NotificationTopic]
