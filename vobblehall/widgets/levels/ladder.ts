/** The levels of the Zera Rizo, their rewards, and how to earn experience points. */
import { XP } from '../../../records/players/experience.ts';

export const highest = 30;

/** The points at which a level ends. */
export function need(level: number) {
  return 100 * level + 10 * level * (level - 1);
}

export function lvOf(xp: number) {
  let level = 1;
  while (level < highest && xp >= need(level)) level++;
  return level;
}

/** The points within the level, and the number needed to complete it, which is 0 for the highest. */
export function progress(xp: number) {
  const level = lvOf(xp);
  const from = level === 1 ? 0 : need(level - 1);
  if (level === highest) return { won: xp - from, of: 0, percent: 100 };
  const of = need(level) - from;
  return { won: xp - from, of, percent: Math.round(((xp - from) / of) * 100) };
}

/** `sign` replaces the picture until that is loaded. */
export const REW = [
  { level: 2, sign: '👑', title: 'Crown sticker', use: 'PFP maker' },
  { level: 3, sign: '🏷\uFE0F', title: 'Level badge', use: 'in the herd chat' },
  { level: 4, sign: '🚀', title: 'Rocket sticker', use: 'PFP maker' },
  { level: 5, sign: '💠', title: 'Diamond ring', use: 'PFP ring colour' },
  { level: 6, sign: '💰', title: 'Money bag sticker', use: 'PFP maker' },
  { level: 8, sign: '🌕', title: 'Moon sticker', use: 'PFP maker' },
  { level: 10, sign: '⚡', title: 'Neon ring', use: 'PFP ring colour' },
  { level: 12, sign: '💎', title: 'Diamond sticker', use: 'PFP maker' },
  { level: 15, sign: '🟣', title: 'Royal ring', use: 'PFP ring colour' },
  { level: 20, sign: '🔥', title: 'Fire sticker', use: 'PFP maker' },
  { level: 25, sign: '🏛\uFE0F', title: 'Wall Street Legend', use: 'title in the chat' },
  { level: 30, sign: '🔺', title: 'Avalanche Immortal', use: 'title and gold name in the chat' },
];

interface XpSource {
  glyph: string;
  text: string;
  xp: string;
  /** Belongs to the older trading games. */
  isOlder?: true;
  /** Not available to accounts by email. */
  isForX?: true;
}

const sources: XpSource[] = [
  { glyph: 'check', text: 'Daily check-in', xp: `+${XP.checkIn}` },
  { glyph: 'star', text: 'Play a game', xp: `+${XP.game} per game, once a day` },
  { glyph: 'ape', text: 'Meme approved in the gallery', xp: `+${XP.approvedMeme}`, isOlder: true },
  { glyph: 'eye', text: 'Vobble market prediction', xp: `+${XP.prediction}`, isOlder: true },
  { glyph: 'candles', text: 'Trade on the Dozi Dure', xp: `+${XP.deskTrade} per day`, isOlder: true },
  { glyph: 'pie', text: 'Trade memes, ETFs or IPOs', xp: `+${XP.shares} per day`, isOlder: true },
  { glyph: 'bell', text: 'Brainstorm call', xp: `+${XP.priceCall}`, isOlder: true },
  { glyph: 'note', text: 'Analyst note', xp: `+${XP.note}, +${XP.rightNote} when right`, isOlder: true },
  { glyph: 'question', text: 'Ask a question / vote', xp: `+${XP.question} / ${XP.vote}`, isOlder: true },
  { glyph: 'chat', text: 'Chat with the herd', xp: `+${XP.chat} per day`, isForX: true },
  { glyph: 'cup', text: 'Every badge', xp: `+${XP.badge}`, isOlder: true },
];

export function waysToEarn() {
  return sources.filter(({ isOlder }) => !isOlder || !SETTINGS.vobbleOff);
}
