import { ask, type Question } from './ask.ts';

/** Everything open that Escape or a phone's back button closes. Messages close by themselves. */
export const OVERLAYS = 'dialog[open], :popover-open:not([popover="manual"])';

/** Whether closing the dialog would lose text. Only counts what differs from a field's `defaultValue`. */
export function isWritten(dialog: HTMLElement, withNumbers = true) {
  const fields = dialog.querySelectorAll<HTMLInputElement | HTMLTextAreaElement>(
    'textarea, input:not([type=checkbox], [type=radio], [type=range], [type=color], [type=file], [type=search], :-webkit-autofill)',
  );
  return [...fields].some(
    ({ value, defaultValue, readOnly, inputMode }) =>
      !readOnly && value !== defaultValue && (withNumbers || !inputMode),
  );
}

export const DISCARD_QUESTION: Question = {
  title: 'Close this?',
  text: 'What you began here would be gone.',
  yes: 'Close',
  no: 'Go on',
};

/** Asks `mayLeave` before a dialog closes, such as by Escape or a phone's back button. */
export function guardDialog(dialog: HTMLDialogElement, mayLeave: () => true | Promise<boolean>) {
  dialog.oncancel = (event) => {
    // Cancelling a file picker inside the dialog triggers this event, too.
    if (event.target !== dialog) return;
    const answer = mayLeave();
    if (answer === true) return;
    event.preventDefault();
    void answer.then((isSure) => isSure && dialog.close());
  };
}

/** Closes a dialog as Escape does, so that `guardDialog` can object. */
export function leaveDialog(dialog: HTMLDialogElement) {
  if (dialog.dispatchEvent(new Event('cancel', { cancelable: true }))) dialog.close();
}

/** Shows a modal dialog. `loss` returns the question to ask before it closes, if the player would lose something. */
export function showDialog(
  dialog: HTMLDialogElement,
  loss: () => Question | false = () => isWritten(dialog) && DISCARD_QUESTION,
) {
  guardDialog(dialog, () => {
    const question = loss();
    return !question || ask(question);
  });
  // Clicks on the backdrop have the dialog itself as their target.
  dialog.onclick = ({ target }) => {
    if (target === dialog && !loss()) dialog.close();
  };
  dialog.onclose = () => dialog.remove();
  document.body.append(dialog);
  dialog.showModal();
}

/** Shows a dialog that opens by itself. Focuses no button, as a key press could trigger it by mistake. */
export function showUninvited(dialog: HTMLDialogElement) {
  showDialog(dialog);
  dialog.tabIndex = -1;
  dialog.focus();
}
