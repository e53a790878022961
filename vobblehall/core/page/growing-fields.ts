/** Resizes text fields in browsers without `field-sizing`, if their style sets `--grows`. */
export function install() {
  if (CSS.supports('field-sizing', 'content')) return;
  document.addEventListener('input', ({ target }) => growToFit(target));
  // Sending empties the field.
  document.addEventListener('submit', ({ target }) =>
    queueMicrotask(() => target instanceof HTMLFormElement && growToFit(target.querySelector('textarea'))),
  );
}

function growToFit(field: unknown) {
  if (!(field instanceof HTMLTextAreaElement) || !getComputedStyle(field).getPropertyValue('--grows')) return;
  field.style.height = 'auto';
  field.style.height = `${field.scrollHeight + field.offsetHeight - field.clientHeight}px`;
}
