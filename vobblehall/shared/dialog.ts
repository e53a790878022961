/** Whether a window holds words that the player would have to write again. */
export function isWritten(dialog: HTMLElement) {
  const fields = dialog.querySelectorAll<HTMLInputElement | HTMLTextAreaElement>(
    'textarea, input:not([type=checkbox], [type=radio], [type=range], [type=color], [type=file])',
  );
  return [...fields].some(({ value, defaultValue, readOnly }) => !readOnly && value !== defaultValue);
}

/** Shows a window over the page until the player closes it, or presses beside it while nothing would be lost. */
export function showDialog(dialog: HTMLDialogElement, isFilled = () => isWritten(dialog)) {
  // A press on the dialog itself is one beside what it holds.
  dialog.onclick = ({ target }) => {
    if (target === dialog && !isFilled()) dialog.close();
  };
  dialog.onclose = () => dialog.remove();
  document.body.append(dialog);
  dialog.showModal();
}

/** The same for one that nobody has asked for: no button stands ready to be pressed. */
export function showUninvited(dialog: HTMLDialogElement) {
  showDialog(dialog);
  dialog.tabIndex = -1;
  dialog.focus();
}
