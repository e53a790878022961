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
  const open = document.querySelectorAll<HTMLElement>(OVERLAYS);
  return [...open].reverse().map((overlay) => () => close(overlay));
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
export function goBack() {
  const [step] = stepsBack();
  step?.();
  return Boolean(step);
}

/** Closes all that lies over the page, down to a window that asks first, as something would be lost. */
export function leaveOverlays() {
  for (const overlay of [...document.querySelectorAll<HTMLElement>(OVERLAYS)].reverse()) {
    close(overlay);
    if (overlay.matches(OVERLAYS)) return;
  }
}

function close(overlay: HTMLElement) {
  if (!(overlay instanceof HTMLDialogElement)) overlay.hidePopover();
  else leaveDialog(overlay);
}
