import { settings } from '../shared/settings.ts';
import { toast, type Way } from './message.ts';
import { notifyPing } from './sounds.ts';

/** What players are told about, each by the choice that rules it. */
type Kind = 'nMsg' | 'nNews' | 'nChat' | 'nRoom';

const latest = new Map<Kind, number>();

/** Of two that lead somewhere, the second one leaves the first one's button in its place for so many milliseconds. */
const TO_PRESS = 5000;
let busyUntil = 0;

/**
 * Tells the player of something that others did, unless they don't want to know, or have been told within `gap`
 * milliseconds. The text names players and says what they wrote: it comes translated where it has to be.
 */
export function zezoNotify(kind: Kind, text: string, gap = 0, way?: Way) {
  const chosen = settings();
  const now = performance.now();
  if (!chosen[kind] || now - (latest.get(kind) ?? Number.NEGATIVE_INFINITY) < gap) return false;
  latest.set(kind, now);
  if (way && busyUntil > now) setTimeout(toast, busyUntil - now, text, true, way);
  else toast(text, true, way);
  if (way) busyUntil = Math.max(now, busyUntil) + TO_PRESS;
  if (chosen.nSnd) notifyPing();
  if (chosen.nSys && document.hidden) showOnDevice(kind, text, way).catch(() => {});
  return true;
}

async function showOnDevice(kind: Kind, text: string, way?: Way) {
  const title = 'Korl Zezo';
  const notice = {
    body: text.replace(/^[^\p{L}\d@]+/u, ''),
    icon: '/app/zezo-icon-192.png',
    tag: `korl-${kind}`,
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
