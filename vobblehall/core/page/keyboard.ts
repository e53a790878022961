/** Pixels. Smaller changes come from toolbars of the browser. */
const MIN_HEIGHT = 100;

/** Sets `--keys` to the height of the on-screen keyboard, and `--from` to how far the page was moved for it. */
export function install() {
  const viewport = window.visualViewport;
  const { classList, style } = document.documentElement;
  let free = { width: innerWidth, height: innerHeight };
  // Some phones, and the phone app, shrink the whole page instead of covering its end.
  const hasShrunk = () => {
    const isWriting =
      document.activeElement?.matches('input, textarea') && matchMedia('(pointer: coarse)').matches;
    if (!isWriting || innerWidth !== free.width) free = { width: innerWidth, height: innerHeight };
    return free.height - innerHeight > MIN_HEIGHT;
  };
  const fit = () => {
    if (!viewport) return;
    const whole = Math.max(innerHeight, document.documentElement.clientHeight);
    // Zooming in also shrinks the visible part.
    const keys = whole - viewport.offsetTop - viewport.height;
    const isOpen = viewport.scale < 1.01 && (whole - viewport.height > MIN_HEIGHT || hasShrunk());
    const hasCome = isOpen && !classList.contains('typing');
    classList.toggle('typing', isOpen);
    style.setProperty('--keys', `${isOpen ? keys : 0}px`);
    style.setProperty('--from', `${isOpen ? viewport.offsetTop : 0}px`);
    // With less space, the field may have been scrolled out of view.
    if (hasCome) document.activeElement?.scrollIntoView({ block: 'nearest' });
  };
  viewport?.addEventListener('resize', fit);
  viewport?.addEventListener('scroll', fit);
}
