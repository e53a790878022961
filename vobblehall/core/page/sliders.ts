/** A finger that scrolls the page over a slider has moved it by touching it: it gets its value back. */
export function install() {
  let touched: { slider: HTMLInputElement; value: string } | undefined;
  window.addEventListener(
    'pointerdown',
    ({ target }) => {
      const isSlider = target instanceof HTMLInputElement && target.type === 'range';
      touched = isSlider ? { slider: target, value: target.value } : undefined;
    },
    true,
  );
  // The browser takes the finger for itself when it scrolls.
  window.addEventListener('pointercancel', () => {
    if (!touched || touched.slider.value === touched.value) return;
    touched.slider.value = touched.value;
    touched.slider.dispatchEvent(new Event('input', { bubbles: true }));
  });
}
