/** Safari would draw a ring around the first button of a window for whoever has opened it by mouse or finger, too. */
export function install() {
  const { classList } = document.documentElement;
  window.addEventListener('pointerdown', () => classList.add('bymouse'), { capture: true });
  window.addEventListener('keydown', () => classList.remove('bymouse'), { capture: true });
}
