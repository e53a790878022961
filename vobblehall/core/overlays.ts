import { leaveDialog, OVERLAYS } from '../shared/dialog.ts';
import { slot } from './slot.ts';

/** The parent for windows that aren't dialogs, which would be hidden in full screen otherwise. */
export function payHost() {
  return document.fullscreenElement ?? document.body;
}

/** What the phone's back button closes, from top to bottom. Features add what isn't a dialog or popover. */
export const backSteps = slot((): (() => unknown)[] => {
  return overlays()
    .reverse()
    .map((overlay) => () => close(overlay));
});

/** For covers that aren't dialogs. `find` returns the function that closes the cover, if it is open. */
export function addBackStep(name: string, find: () => (() => unknown) | undefined) {
  backSteps.wrap(name, (inner) => () => {
    const steps = inner();
    const step = find();
    if (step) steps.splice(document.querySelectorAll(OVERLAYS).length, 0, step);
    return steps;
  });
}

export const goBack = slot(() => {
  const [step] = backSteps();
  step?.();
  return Boolean(step);
});

/** Closes everything that covers the page. If a window asks first, the others close after the player agrees. */
export function closeOverlays() {
  const open = overlays().reverse();
  for (const overlay of open) {
    close(overlay);
    if (!overlay.matches(OVERLAYS)) continue;
    const question = overlays().find((each) => !open.includes(each));
    const closeRest = () => overlay.matches(OVERLAYS) || closeOverlays();
    question?.addEventListener('close', () => setTimeout(closeRest), { once: true });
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
