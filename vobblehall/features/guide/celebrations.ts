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

/** How far a player had come when this device last looked. */
interface Way {
  handle: string;
  level: number;
  chapter: number;
  hasEarned: boolean;
}

const SEEN = 'korl-city-way';
/** What the player has just done is said first. */
const MOMENT = 1200;

/** A new level, a new chapter and the first rent are celebrated, once. */
export function install() {
  cityLoaded.after('celebrations', () => {
    if (!ZEZO.me) return;
    const now = wayOf(ZEZO.me);
    const before = ls<Way | null>(SEEN, null);
    if (before?.handle !== now.handle) return lss(SEEN, now);
    const news = newsOf(before, now, ZEZO.me);
    // A level or a chapter that was lost and comes back is no news.
    lss(SEEN, {
      ...now,
      level: Math.max(before.level, now.level),
      chapter: Math.max(before.chapter, now.chapter),
    });
    if (news.length) setTimeout(celebrate, MOMENT, news.map((text) => zezoT(text)).join(' '));
  });
}

/** Whether the player has had rent yet. Until the city tells, it is as this device last saw it. */
export function hasEarned() {
  if (ZEZO.me) return ZEZO.me.earned > 0;
  const before = ls<Way | null>(SEEN, null);
  return before?.handle.toLowerCase() === myKey() && before.hasEarned;
}

function wayOf(me: MeRecord): Way {
  return {
    handle: me.handle,
    level: me.level,
    // Until Max's story is over, the road to the top isn't told of.
    chapter: me.story ? 0 : chapterOf(goalsList(me)),
    hasEarned: me.earned > 0,
  };
}

export function newsOf(before: Way, now: Way, { max_tiles }: Pick<MeRecord, 'max_tiles'>) {
  const news: string[] = [];
  if (now.hasEarned && !before.hasEarned) news.push('🏦 Your first rent! It grows day and night.');
  if (now.level > before.level) news.push(`🎉 Level ${now.level}: you can own ${max_tiles} plots now.`);
  const chapter = STORY[now.chapter];
  if (chapter && now.chapter > before.chapter) news.push(`${chapter.icon} New chapter: ${chapter.title}.`);
  return news;
}

function celebrate(text: string) {
  // Beside what the player has just bought, it would cover the map on a phone.
  toast(text, true);
  sfx('moon');
  confetti();
}
