/** The topmost window that locks the page below it. Wherever one points, only what belongs to it is hit. */
function topmostWindow() {
  return document.elementFromPoint(innerWidth / 2, innerHeight / 2)?.closest<HTMLElement>('dialog:modal');
}

/** Shows something above everything. It lies in the topmost window, as nothing outside can be pressed or is read aloud. */
export function showAbove(box: HTMLElement) {
  const host = topmostWindow() ?? document.body;
  box.popover = 'manual';
  const isThere = box.parentElement === host;
  if (!isThere) host.append(box);
  else if (box.matches(':popover-open')) box.hidePopover();
  box.showPopover();
  if (isThere || host === document.body) return;
  const moveOn = () => box.parentElement === host && showAbove(box);
  host.addEventListener('close', moveOn, { once: true });
}
