import type { Tourney } from '../../../../records/contests/tournaments.ts';
import { counted, pct, pts } from '../../../shared/format.ts';

interface Kind {
  icon: string;
  title: string;
  text: string;
  /** A file in `/vobblehall/pictures/`. */
  picture: string;
}

const TK = new Map<string, Kind>([
  [
    'growth',
    {
      icon: '📈',
      title: 'Zezo growth',
      text: 'Grow your empire value the most, in % from the moment you enter. Only what you earn from then on counts.',
      picture: 'lot-tower-day',
    },
  ],
  [
    'park',
    {
      icon: '🎢',
      title: 'Zire Vivi',
      text: 'Get the most likes on your Zire Vivi from other players while you are in. Newcomers and housemates don’t count.',
      picture: 'lot-park-day',
    },
  ],
  [
    'clan',
    {
      icon: '🛡️',
      title: 'Clan tournament',
      text: 'Clans play together: the clan with the most Clan Wars points this week wins. The prize of a clan is split over its members who entered.',
      picture: 'lot-arena-day',
    },
  ],
]);

/** Unknown kinds are shown by their name. */
export function kindOf(kind: string): Kind {
  return TK.get(kind) ?? { icon: '🏆', title: kind, text: '', picture: 'lot-arena-day' };
}

/** Tells players before they pay whether enough others have entered. */
export function playersText({ kind, entries, least_players: least }: Tourney) {
  const from = kind === 'clan' ? `${least} players of two clans` : `${least} players`;
  return `It takes ${from}, and ${entries} ${entries === 1 ? 'has' : 'have'} entered.`;
}

export function scoreTxt(kind: string, score: number) {
  if (kind === 'growth') return `${score === 0 ? '+' : ''}${pct(score, 1)}`;
  return kind === 'park' ? counted(score, 'like') : `${pts(score)} pts`;
}
