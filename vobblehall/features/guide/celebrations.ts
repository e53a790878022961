import type { MeRecord } from '../../../records/city.ts';
import { confetti } from '../../core/confetti.ts';
import { zezoT } from '../../core/language/language.ts';
import { toast } from '../../core/message.ts';
import { sfx } from '../../core/sounds.ts';
import { myKey } from '../../map/plots/identity.ts';
import { ZEZO } from '../../map/state.ts';
import { cityLoaded } from '../../map/sync/loading.ts';
import { ls, lss } from '../../shared/device.ts';
import { chapterOf, goalsList, STORY } from './goals.ts';

/** The player's progress when this device last checked. */
interface Progress {
  handle: string;
  level: number;
  chapter: number;
  hasEarned: boolean;
}

const STORAGE_KEY = 'korl-city-way';
/** Lets the message about the player's last action come first. */
const DELAY_MS = 1200;

/** Celebrates a new level, a new chapter and the first rent, each once. */
export function install() {
  cityLoaded.after('celebrations', () => {
    if (!ZEZO.me) return;
    const now = progressOf(ZEZO.me);
    const before = ls<Progress | null>(STORAGE_KEY, null);
    if (before?.handle !== now.handle) return lss(STORAGE_KEY, now);
    const news = newsOf(before, now, ZEZO.me);
    // A level or chapter that was lost and reached again isn't celebrated.
    lss(STORAGE_KEY, {
      ...now,
      level: Math.max(before.level, now.level),
      chapter: Math.max(before.chapter, now.chapter),
    });
    if (news.length) setTimeout(celebrate, DELAY_MS, news.map((text) => zezoT(text)).join(' '));
  });
}

/** Uses the device's last known value until the city is loaded. */
export function hasEarned() {
  if (ZEZO.me) return ZEZO.me.earned > 0;
  const before = ls<Progress | null>(STORAGE_KEY, null);
  return before?.handle.toLowerCase() === myKey() && before.hasEarned;
}

function progressOf(me: MeRecord): Progress {
  return {
    handle: me.handle,
    level: me.level,
    // The road to the top only starts after Max's story.
    chapter: me.story ? 0 : chapterOf(goalsList(me)),
    hasEarned: me.earned > 0,
  };
}

export function newsOf(before: Progress, now: Progress, { max_tiles }: Pick<MeRecord, 'max_tiles'>) {
  const news: string[] = [];
  if (now.hasEarned && !before.hasEarned) news.push('🏦 Your first rent! It grows day and night.');
  if (now.level > before.level) news.push(`🎉 Level ${now.level}: you can own ${max_tiles} plots now.`);
  const chapter = STORY[now.chapter];
  if (chapter && now.chapter > before.chapter) news.push(`${chapter.icon} New chapter: ${chapter.title}.`);
  return news;
}

function celebrate(text: string) {
  // As news, it waits until other messages are gone. Two would cover the map on a phone.
  toast(text, true);
  sfx('moon');
  confetti();
}
