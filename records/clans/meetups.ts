/** What clans meet for, by its key. */
export const EVK: Record<string, { icon: string; name: string }> = {
  meetup: { icon: '🤝', name: 'Meetup' },
  party: { icon: '🎉', name: 'Party' },
  race: { icon: '🏎️', name: 'Race night' },
  fishing: { icon: '🎣', name: 'Fishing trip' },
  park: { icon: '🎢', name: 'Park tour' },
  trading: { icon: '📈', name: 'Trading talk' },
  recruit: { icon: '🛡️', name: 'Clan recruiting' },
};

/** Where clans meet: the maps by their numbers. */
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
  return `${name} ${world ? 'at' : 'in'} ${EVW[world] ?? 'the city'}`;
}

export interface Meetup {
  id: number;
  kind: string;
  world: number;
  starts_at: string;
  /** The clan's tag, and who has planned it. */
  tag: string;
  host: string;
  /** How many come, and whether the player does. */
  going: number;
  me: boolean;
  mine: boolean;
}

export interface MeetupBoard {
  meetups: Meetup[];
  /** Whether the player may plan one. */
  can_host: boolean;
  rules: { per_clan: number };
}
