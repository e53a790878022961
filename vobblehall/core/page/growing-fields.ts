/** Some browsers don't know `field-sizing`: there, fields that the styles let grow (`--grows`) follow their text by this. */
export function install() {
  if (CSS.supports('field-sizing', 'content')) return;
  document.addEventListener('input', ({ target }) => growToFit(target));
  // What has been sent leaves an empty field.
  document.addEventListener('submit', ({ target }) =>
    queueMicrotask(() => target instanceof HTMLFormElement && growToFit(target.querySelector('textarea'))),
  );
}

function growToFit(field: unknown) {
  if (!(field instanceof HTMLTextAreaElement) || !getComputedStyle(field).getPropertyValue('--grows')) return;
  field.style.height = 'auto';
  field.style.height = `${field.scrollHeight + field.offsetHeight - field.clientHeight}px`;
}
