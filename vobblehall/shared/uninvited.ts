import { OVERLAYS } from './dialog.ts';

/** What may lie over the page: windows, menus, the first-visit intro, the emotes, and a message that can still be answered. */
const OVER = `${OVERLAYS}, .cintro, .cpick, #toast.show:popover-open:has(button)`;

/** Whether the player looks at the page itself. */
export function isClear() {
  return !document.querySelector(OVER);
}

/** Runs once nothing lies over the page. Several scripts have something to say, so each looks at the page itself. */
export function whenClear(run: () => void) {
  if (isClear()) run();
  else setTimeout(whenClear, 1000, run);
}

/** Where players meet and look around: the hotel, homes, houses, wars, works of others, and the table to trade at. */
const PLACES = '.indoors, .hvisit, .cwmap, .centre, .trs';
/** Whoever answers, pays, plays or makes something there isn't disturbed. */
const KEEPS_WAITING = `:is(${OVERLAYS}, .cintro, .cpick):not(${PLACES})`;

/** Runs once a message gets in nobody's way. Who is in a place may stay for an hour, while somebody waits for an answer. */
export function whenHeard(tell: () => void) {
  if (!document.querySelector(KEEPS_WAITING)) tell();
  else setTimeout(whenHeard, 1000, tell);
}

/** What players are in the middle of: writing, another screen than Home in a phone's sheet, or another page than the city. */
const BUSY =
  'input:focus, textarea:focus, .menuopen #cpanel:not([data-v="emp"]), body:not([data-tab="zezo"])';

/** Opens a window that nobody has asked for, once it interrupts nothing and is seen: of several pages, one is enough. */
export function whenAtRest(open: () => void) {
  if (isClear() && !document.hidden && !document.querySelector(BUSY)) open();
  else setTimeout(whenAtRest, 1000, open);
}

/** What greets whoever comes back: with the rent that waits, and with the gifts of the day. */
type Greeting = 'rent' | 'gifts';

/** Notes on the page, for its other scripts, that a greeting is open, or that there is none today. */
export function greeted(by: Greeting) {
  document.documentElement.setAttribute(`data-greeted-${by}`, '');
}

/** Opens a window that can wait until all greetings are read. */
export function afterGreetings(open: () => void) {
  if (document.documentElement.matches('[data-greeted-rent][data-greeted-gifts]')) whenAtRest(open);
  else setTimeout(afterGreetings, 1000, open);
}
