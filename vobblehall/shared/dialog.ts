/** Shows a window over the page until the player closes it, or presses beside it. */
export function showDialog(dialog: HTMLDialogElement) {
  // A press on the dialog itself is one beside what it holds.
  dialog.onclick = ({ target }) => {
    if (target === dialog) dialog.close();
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
