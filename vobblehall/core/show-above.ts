/** The topmost modal dialog. As it blocks the page below, any point on the screen hits it. */
function topmostWindow() {
  return document.elementFromPoint(innerWidth / 2, innerHeight / 2)?.closest<HTMLElement>('dialog:modal');
}

/** Shows an element above everything. Moves it into the topmost modal dialog, as everything outside is inert. */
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
