import { SB } from '../../shared/address.ts';
import { AUTH } from '../player.ts';
import { slot } from '../slot.ts';
import { hdr } from '../token.ts';
import { streamFrom } from './stream.ts';

/** Names that come up together are asked for together. */
const TOGETHER = 1000;

/** What the server tells this page about, and in short what each of it shows now. */
const followed = new Set<string>();
const marks = new Map<string, string>();
/** How often each of it has changed: what was read in between is old although all is as it was before. */
const changes = new Map<string, number>();
/** The marks of what was last read whole. */
const read = new Map<string, string>();
/** What was told one after the other, until it is this page's turn. */
let untold: [name: string, mark: string][] = [];
/** For whom the page listens: some of it is for players alone. */
let who: string | null | undefined;
let stream: ReturnType<typeof streamFrom> | undefined;
let asking: ReturnType<typeof setTimeout> | undefined;
let isWaiting = false;

/** In milliseconds: so often it is looked again where the server tells nothing. */
const UNTOLD = 4000;
/** What looks again by itself, and at which names. */
const looking = new Map<HTMLElement, { follows: string[]; look: () => unknown }>();

/** Some of what the page follows shows something else than before, or may do so since the page has read it. */
export const newsCame = slot((names: ReadonlySet<string>) => {
  for (const [shown, { follows, look }] of looking)
    if (shown.isConnected && follows.some((name) => names.has(name))) look();
});

/**
 * Looks again soon after something else shows in what an element follows, for as long as that is on the page; again and
 * again where it follows nothing, or the server isn't heard.
 */
export function lookAgain(shown: HTMLElement, follows: string[], find: () => unknown) {
  marksOf(...follows);
  const look = oneAtATime(find);
  looking.set(shown, { follows, look });
  const timer = setInterval(() => {
    if (!shown.isConnected) {
      looking.delete(shown);
      clearInterval(timer);
    } else if (!document.hidden && !marksOf(...follows)) look();
  }, UNTOLD);
}

/** One look at a time, as it may ask the player something: what comes up meanwhile is looked for afterwards. */
function oneAtATime(find: () => unknown) {
  let isLooking = false;
  let isWanted = false;
  return async () => {
    isWanted = true;
    if (isLooking) return;
    isLooking = true;
    while (isWanted) {
      isWanted = false;
      try {
        await find();
      } catch {
        // Whoever couldn't be reached is asked with the next news.
      }
    }
    isLooking = false;
  };
}

/**
 * Short for what views and signs show now, from when the server first tells it; nothing for whoever can't hear it. It never
 * comes back to what it was before a change. Signs are listed in `backend/signs/`.
 */
export function marksOf(...names: string[]) {
  const all = names.map(nowToldOf);
  if (all.includes(undefined)) return;
  return [...all, ...names.map((name) => changes.get(name))].join(' ');
}

/** Whether a view still shows what it did when it was read whole, and told its mark. */
export function stillShows(name: string, mark: string) {
  return nowToldOf(name) === mark;
}

function nowToldOf(name: string) {
  if (who !== AUTH?.handle) startAnew();
  if (!followed.has(name)) follow(name);
  return stream?.isHeard() ? marks.get(name) : undefined;
}

/** Whether it shows something else than when the page first heard of it, or than it has read. */
export function hasChanged(name: string) {
  return changes.has(name) || (read.has(name) && read.get(name) !== marks.get(name));
}

/** Does something whenever the player is about to hear of others, such as that what a screen shows is old. */
export function whenTold(name: string, act: () => void) {
  newsCame.after(name, (names) => {
    if (names.has('mail') && hasChanged('mail')) act();
  });
}

/** A view that was read whole has told its mark itself: what changes before the server is heard counts, too. */
export function noteMark(name: string, mark: string) {
  read.set(name, mark);
}

function follow(name: string) {
  followed.add(name);
  openSoon();
}

function startAnew() {
  who = AUTH?.handle;
  marks.clear();
  untold = [];
  if (followed.size) openSoon();
}

function openSoon() {
  if (!stream) return;
  clearTimeout(asking);
  asking = setTimeout(stream.open, TOGETHER);
}

/** A stream first tells of everything that the page follows and can hear. */
function hear(data: string, isFirst: boolean) {
  const told: Record<string, string> = JSON.parse(data);
  if (isFirst) for (const name of marks.keys()) if (!(name in told)) marks.delete(name);
  untold.push(...Object.entries(told));
  if (isWaiting) return;
  isWaiting = true;
  stream?.inTurn(take);
}

/** What is first told of anything is news, too, unless the page is known to have read just that. */
function take() {
  isWaiting = false;
  // Nobody would look at it. Once the page is seen, a new stream tells it again.
  if (document.hidden) return;
  const news = new Set<string>();
  for (const [name, mark] of untold) {
    const before = marks.get(name) ?? read.get(name);
    if (before !== mark) news.add(name);
    if (before && before !== mark) changes.set(name, (changes.get(name) ?? 0) + 1);
    marks.set(name, mark);
  }
  untold = [];
  if (news.size) newsCame(news);
}

/** Begins to listen once the page has asked its first questions, and so knows what to follow. */
export function install() {
  const address = () => `${SB}/news/v1/stream?names=${[...followed]}`;
  stream = streamFrom(address, hdr, hear);
}
