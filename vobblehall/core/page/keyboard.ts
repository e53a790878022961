/** Less than that is a bar of the browser that comes and goes, in pixels. */
const LEAST = 100;

/**
 * Tells the styles what a keyboard on the screen leaves of the page: it ends `--keys` above the page's end, and begins
 * `--from` below its beginning where the browser has moved it towards the field.
 */
export function install() {
  const seen = window.visualViewport;
  const { classList, style } = document.documentElement;
  let free = { width: innerWidth, height: innerHeight };
  // Some phones, and the phone app, make the whole page lower instead of covering its end.
  const hasShrunk = () => {
    const isWriting =
      document.activeElement?.matches('input, textarea') && matchMedia('(pointer: coarse)').matches;
    if (!isWriting || innerWidth !== free.width) free = { width: innerWidth, height: innerHeight };
    return free.height - innerHeight > LEAST;
  };
  const fit = () => {
    if (!seen) return;
    const whole = Math.max(innerHeight, document.documentElement.clientHeight);
    // Who has zoomed in sees less, too, and has no keyboard for that.
    const keys = whole - seen.offsetTop - seen.height;
    const isOpen = seen.scale < 1.01 && (whole - seen.height > LEAST || hasShrunk());
    const hasCome = isOpen && !classList.contains('typing');
    classList.toggle('typing', isOpen);
    style.setProperty('--keys', `${isOpen ? keys : 0}px`);
    style.setProperty('--from', `${isOpen ? seen.offsetTop : 0}px`);
    // With less room, the field may be out of sight in what scrolls around it.
    if (hasCome) document.activeElement?.scrollIntoView({ block: 'nearest' });
  };
  seen?.addEventListener('resize', fit);
  seen?.addEventListener('scroll', fit);
}
