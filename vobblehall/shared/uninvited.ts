import { OVERLAYS } from './dialog.ts';

/** Everything that may cover the page: dialogs, menus, the intro, the emotes, and messages with a button. */
const COVERING = `${OVERLAYS}, .cintro, .cpick, #toast.show:popover-open:has(button)`;

export function isClear() {
  return !document.querySelector(COVERING);
}

/** Dialogs where players meet or look around: the hotel, homes, houses, wars, creations and trades. */
const SOCIAL_DIALOGS = '.indoors, .hvisit, .cwmap, .centre, .trs';
/** Dialogs where players answer, pay, play or create, and shouldn't be disturbed. */
const BLOCKING_DIALOGS = `:is(${OVERLAYS}, .cintro, .cpick):not(${SOCIAL_DIALOGS})`;

/** Runs once a message wouldn't disturb. Players may stay in `SOCIAL_DIALOGS` for an hour, so those don't delay it. */
export function whenUndisturbed(tell: () => void) {
  if (!document.querySelector(BLOCKING_DIALOGS)) tell();
  else setTimeout(whenUndisturbed, 1000, tell);
}

/** Matches while the player is typing, or uses another screen than Home on a phone, or another tab than the city. */
const BUSY =
  'input:focus, textarea:focus, .menuopen #cpanel:not([data-v="emp"]), body:not([data-tab="zezo"])';

/** Opens a window that the player hasn't asked for, once it interrupts nothing. Hidden tabs wait, too. */
export function whenAtRest(open: () => void) {
  if (isClear() && !document.hidden && !document.querySelector(BUSY)) open();
  else setTimeout(whenAtRest, 1000, open);
}

/** Windows that greet returning players: with the rent that is waiting, and with the daily gifts. */
type Greeting = 'rent' | 'gifts';

/** Marks on the page, for its other scripts, that a greeting is open, or that there is none today. */
export function markGreeted(by: Greeting) {
  document.documentElement.setAttribute(`data-greeted-${by}`, '');
}

export function afterGreetings(open: () => void) {
  if (document.documentElement.matches('[data-greeted-rent][data-greeted-gifts]')) whenAtRest(open);
  else setTimeout(afterGreetings, 1000, open);
}
