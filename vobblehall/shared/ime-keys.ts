/**
 * Whether a key only chooses or ends a word, as in Chinese or Japanese, and does nothing else. Safari tells of it once the
 * word has ended: there, its old number gives it away.
 */
export function isImeKey({ isComposing, keyCode }: KeyboardEvent) {
  return isComposing || keyCode === 229;
}

/** Lets Enter send what is written in several lines. With Shift, it begins the next one. */
export function sendByEnter(field: HTMLTextAreaElement) {
  field.onkeydown = (event) => {
    if (event.key !== 'Enter' || event.shiftKey || isImeKey(event)) return;
    event.preventDefault();
    field.form?.requestSubmit();
  };
}
