/** Whether a key press belongs to an input method, as for Chinese. Safari only marks it by the key code. */
export function isImeKey({ isComposing, keyCode }: KeyboardEvent) {
  return isComposing || keyCode === 229;
}

/** Sends the form on Enter. Shift+Enter starts a new line. */
export function sendByEnter(field: HTMLTextAreaElement) {
  field.onkeydown = (event) => {
    if (event.key !== 'Enter' || event.shiftKey || isImeKey(event)) return;
    event.preventDefault();
    field.form?.requestSubmit();
  };
}
