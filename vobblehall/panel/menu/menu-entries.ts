import { incomeBonus } from '../../../records/money/map-income.ts';
import { percent } from '../../../records/text.ts';

type GroupKey = 'earn' | 'compete' | 'build' | 'travel' | 'money' | 'food' | 'korl' | 'me';

export interface MenuEntry {
  icon: string;
  title: string;
  subtitle: string;
  /** More words for the search. */
  words?: string;
  /** The groups that contain it, with its position in each. Lower numbers come first. */
  groups?: Partial<Record<GroupKey, number>>;
  /** Replaces the icon: a code of the catalogue, or a file below `/vobblehall/`. */
  picture?: string;
  /** Shown behind the title: "Story · NEW". */
  mark?: 'NEW' | 'LIMITED';
}

/** The entries of the city's menu, by key. Features add their own. Entries whose key leads nowhere are hidden. */
export const CG_IT: Record<string, MenuEntry> = {};

export interface MenuGroup {
  key: GroupKey;
  icon: string;
  /** The name of a file in `/vobblehall/pictures/`. */
  picture: string;
  title: string;
  subtitle: string;
}

/** The groups of the menu, in order. */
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
    subtitle: `Most maps pay daily income: build on more for +${percent(incomeBonus.map)} each`,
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

export function entriesOf(group: GroupKey) {
  const positions = Object.entries(CG_IT).flatMap(([key, { groups }]) => {
    const place = groups?.[group];
    return place === undefined ? [] : { key, place };
  });
  return positions.sort((one, other) => one.place - other.place).map(({ key }) => key);
}
