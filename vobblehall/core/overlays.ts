import { leaveDialog, OVERLAYS } from '../shared/dialog.ts';
import { slot } from './slot.ts';

/** Where a window is put that belongs to no dialog, for players in full screen to see it. */
export function payHost() {
  return document.fullscreenElement ?? document.body;
}

/**
 * What the phone's back button closes or leaves, one step after the other, beginning with what lies topmost. Dialogs and
 * popovers belong to it by themselves. What covers the map in another way, or leads on from there, adds a layer here.
 */
export const stepsBack = slot((): (() => unknown)[] => {
  return overlays()
    .reverse()
    .map((overlay) => () => close(overlay));
});

/** Adds what covers the map without being a dialog, and lies below those: `find` answers with what closes it now. */
export function backClosesCover(name: string, find: () => (() => unknown) | undefined) {
  stepsBack.wrap(name, (inner) => () => {
    const steps = inner();
    const step = find();
    if (step) steps.splice(document.querySelectorAll(OVERLAYS).length, 0, step);
    return steps;
  });
}

/** Takes one step back, and tells whether there was any. */
export const goBack = slot(() => {
  const [step] = stepsBack();
  step?.();
  return Boolean(step);
});

/**
 * Closes all that lies over the page. A window that asks first, as something would be lost, stays until the player agrees:
 * then the others below it close, too.
 */
export function leaveOverlays() {
  const open = overlays().reverse();
  for (const overlay of open) {
    close(overlay);
    if (!overlay.matches(OVERLAYS)) continue;
    const question = overlays().find((each) => !open.includes(each));
    const goOn = () => overlay.matches(OVERLAYS) || leaveOverlays();
    question?.addEventListener('close', () => setTimeout(goOn), { once: true });
    return;
  }
}

function overlays() {
  return [...document.querySelectorAll<HTMLElement>(OVERLAYS)];
}

function close(overlay: HTMLElement) {
  if (!(overlay instanceof HTMLDialogElement)) overlay.hidePopover();
  else leaveDialog(overlay);
}
