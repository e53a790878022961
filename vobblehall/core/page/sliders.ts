/** Resets a slider that the player has touched only to scroll the page. */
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
  // Browsers cancel the pointer when they start to scroll.
  window.addEventListener('pointercancel', () => {
    if (!touched || touched.slider.value === touched.value) return;
    touched.slider.value = touched.value;
    touched.slider.dispatchEvent(new Event('input', { bubbles: true }));
  });
}
