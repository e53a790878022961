/** The planned meetups of a clan, and how far ahead they can be. */
export const meetupRules = { perClan: 2, minutesAhead: 10, daysAhead: 14 };

/** Kinds of meetups. */
export const EVK: Record<string, { icon: string; name: string }> = {
  meetup: { icon: '🤝', name: 'Meetup' },
  party: { icon: '🎉', name: 'Party' },
  race: { icon: '🏎️', name: 'Race night' },
  fishing: { icon: '🎣', name: 'Fishing trip' },
  park: { icon: '🎢', name: 'Park tour' },
  trading: { icon: '📈', name: 'Trading talk' },
  recruit: { icon: '🛡️', name: 'Clan recruiting' },
};

/** The names of the maps where clans meet, by map number. */
export const EVW = [
  'Downtown',
  'Zare Vurez',
  'The Village',
  'Zire Vivi',
  'Korl Lakes',
  'Vude Dadu',
  'Vuvu Rud',
];

/** Such as "Party at Korl Lakes". */
export function titleOf({ kind, world }: Pick<Meetup, 'kind' | 'world'>) {
  const { name } = EVK[kind] ?? { name: 'Meetup' };
  return `${name} at ${EVW[world] ?? 'the city'}`;
}

export interface Meetup {
  id: number;
  kind: string;
  world: number;
  starts_at: string;
  /** The clan's tag, and the player who planned the meetup. */
  tag: string;
  host: string;
  /** The number of players who will come, and whether the current player will. */
  going: number;
  me: boolean;
  mine: boolean;
}

export interface MeetupBoard {
  meetups: Meetup[];
  can_host: boolean;
  rules: { per_clan: number };
}
