type GroupKey = 'earn' | 'compete' | 'build' | 'travel' | 'money' | 'food' | 'korl' | 'me';

export interface MenuEntry {
  icon: string;
  title: string;
  subtitle: string;
  /** What players may also search for. */
  words?: string;
  /** The groups in which it stands, each with its place: lower numbers come first. */
  groups?: Partial<Record<GroupKey, number>>;
  /** Is seen instead of the icon: something of the catalogue by its code, or a file below `/vobblehall/`. */
  picture?: string;
}

/** The entries of the city's menu, by key. Each feature adds its own, which shows where the key leads somewhere. */
export const CG_IT: Record<string, MenuEntry> = {};

export interface MenuGroup {
  key: GroupKey;
  icon: string;
  /** Its block of the city, in `/vobblehall/pictures/`. */
  picture: string;
  title: string;
  subtitle: string;
}

/** The menu's groups in their order. */
export const CG_CAT: MenuGroup[] = [
  {
    key: 'earn',
    icon: '🪙',
    picture: 'lot-shop-day',
    title: 'Earn coins',
    subtitle: 'Free coins every day and the quickest ways to earn',
  },
  {
    key: 'compete',
    icon: '⚔️',
    picture: 'lot-arena-day',
    title: 'Compete',
    subtitle: 'Clan Wars, tournaments, quests and the story',
  },
  {
    key: 'build',
    icon: '🏗️',
    picture: 'lot-house-day',
    title: 'Build & property',
    subtitle: 'Land, buildings and everything that raises rent',
  },
  {
    key: 'travel',
    icon: '🗺️',
    picture: 'lot-plane-day',
    title: 'Maps & travel',
    subtitle: 'Most maps pay daily income: build on more for +10% each',
  },
  {
    key: 'money',
    icon: '🏦',
    picture: 'lot-tower-day',
    title: 'Money & business',
    subtitle: 'Bank, shares, stocks and companies',
  },
  {
    key: 'food',
    icon: '🌽',
    picture: 'lot-stall-day',
    title: 'Food & fun',
    subtitle: 'Eat once a week, fish, race and play',
  },
  {
    key: 'korl',
    icon: '💎',
    picture: 'lot-spire-day',
    title: '$KORL & crypto',
    subtitle: 'Spend and earn with $KORL',
  },
  {
    key: 'me',
    icon: '👤',
    picture: 'lot-park-day',
    title: 'Me & friends',
    subtitle: 'Profile, look, chat and city news',
  },
];

/** The keys of a group's entries, in its order. */
export function entriesOf(group: GroupKey) {
  const places = Object.entries(CG_IT).flatMap(([key, { groups }]) => {
    const place = groups?.[group];
    return place === undefined ? [] : { key, place };
  });
  return places.sort((one, other) => one.place - other.place).map(({ key }) => key);
}
