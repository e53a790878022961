/** Detects players who use a mouse or finger, as Safari would show a focus ring on the first button of a dialog. */
export function install() {
  const { classList } = document.documentElement;
  window.addEventListener('pointerdown', () => classList.add('bymouse'), { capture: true });
  window.addEventListener('keydown', () => classList.remove('bymouse'), { capture: true });
}
