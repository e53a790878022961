import { settings } from '../shared/settings.ts';
import { toast, type Way } from './message.ts';
import { leaveOverlays } from './overlays.ts';
import { slot } from './slot.ts';
import { notifyPing } from './sounds.ts';

/** What players are told about, each by the choice that rules it. */
type Kind = 'nMsg' | 'nNews' | 'nChat' | 'nRoom';

const latest = new Map<Kind, number>();

/**
 * Tells the player of something that others did, unless they don't want to know, or have been told within `gap`
 * milliseconds. The text names players and says what they wrote: it comes translated where it has to be.
 */
export function zezoNotify(kind: Kind, text: string, gap = 0, to?: Way) {
  const chosen = settings();
  const now = performance.now();
  if (!chosen[kind] || now - (latest.get(kind) ?? Number.NEGATIVE_INFINITY) < gap) return false;
  latest.set(kind, now);
  const way = to && outTo(to);
  toast(text, true, way);
  if (chosen.nSnd) notifyPing();
  tellOnDevice(kind, text, way);
  return true;
}

/** Leads there out of whatever lies over the page, such as the hotel: it would open below. */
export function outTo({ text, press }: Way): Way {
  return { text, press: () => leadOut(press) };
}

export const leadOut = slot((press: () => void) => {
  leaveOverlays();
  press();
});

/** Says it outside of the game while that is in the background, for players who want this. Of each tag the latest stays. */
export function tellOnDevice(tag: string, text: string, way?: Way, title = 'Korl Zezo') {
  if (document.hidden && tellsOnDevice()) showOnDevice(tag, text, way, title).catch(() => {});
}

/** Whether the player hears of anything while the game is in the background. */
export function tellsOnDevice() {
  return settings().nSys && globalThis.Notification?.permission === 'granted';
}

async function showOnDevice(tag: string, text: string, way: Way | undefined, title: string) {
  const notice = {
    body: text.replace(/^[^\p{L}\d@]+/u, ''),
    icon: '/app/zezo-icon-192.png',
    tag: `korl-${tag}`,
  };
  try {
    new Notification(title, notice).onclick = () => {
      window.focus();
      way?.press();
    };
  } catch {
    // On Android only a worker may do this.
    await navigator.serviceWorker.register('/vobblehall/offline.module.js');
    const worker = await navigator.serviceWorker.ready;
    await worker.showNotification(title, notice);
  }
}
