import { settings } from '../shared/settings.ts';
import { type MessageAction, toast } from './message.ts';
import { closeOverlays } from './overlays.ts';
import { slot } from './slot.ts';
import { notifyPing } from './sounds.ts';

type Kind = 'nMsg' | 'nNews' | 'nChat' | 'nRoom';

const latest = new Map<Kind, number>();

/** Notifies the player, at most every `gap` milliseconds, unless switched off. The text has to be translated. */
export function zezoNotify(kind: Kind, text: string, gap = 0, to?: MessageAction) {
  const chosen = settings();
  const now = performance.now();
  if (!chosen[kind] || now - (latest.get(kind) ?? Number.NEGATIVE_INFINITY) < gap) return false;
  latest.set(kind, now);
  const action = to && closeOverlaysFirst(to);
  toast(text, true, action);
  if (chosen.nSnd) notifyPing();
  notifyOnDevice(kind, text, action);
  return true;
}

/** Closes everything that covers the page first, such as the hotel, as the target would open below it. */
export function closeOverlaysFirst({ text, press }: MessageAction): MessageAction {
  return { text, press: () => closeOverlaysThen(press) };
}

export const closeOverlaysThen = slot((press: () => void) => {
  closeOverlays();
  press();
});

/** Shows a notification of the device if the game is in the background. Replaces the last one with the same tag. */
export function notifyOnDevice(tag: string, text: string, action?: MessageAction, title = 'Korl Zezo') {
  if (document.hidden && canNotifyOnDevice()) showOnDevice(tag, text, action, title).catch(() => {});
}

export function canNotifyOnDevice() {
  return settings().nSys && globalThis.Notification?.permission === 'granted';
}

async function showOnDevice(tag: string, text: string, action: MessageAction | undefined, title: string) {
  const notice = {
    body: text.replace(/^[^\p{L}\d@]+/u, ''),
    icon: '/app/zezo-icon-192.png',
    tag: `korl-${tag}`,
  };
  try {
    new Notification(title, notice).onclick = () => {
      window.focus();
      action?.press();
    };
  } catch {
    // Android only allows this in a service worker.
    await navigator.serviceWorker.register('/vobblehall/offline.module.js');
    const worker = await navigator.serviceWorker.ready;
    await worker.showNotification(title, notice);
  }
}
