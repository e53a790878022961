import { ask, type Question } from './ask.ts';

/** Everything open over the page that a key or the phone's back button closes. Messages go by themselves. */
export const OVERLAYS = 'dialog[open], :popover-open:not([popover="manual"])';

/**
 * Whether a window holds words that the player would have to write again, and not their browser. What was saved before, or is
 * only proposed, stands in a field as its `defaultValue`.
 */
export function isWritten(dialog: HTMLElement, withNumbers = true) {
  const fields = dialog.querySelectorAll<HTMLInputElement | HTMLTextAreaElement>(
    'textarea, input:not([type=checkbox], [type=radio], [type=range], [type=color], [type=file], [type=search], :-webkit-autofill)',
  );
  return [...fields].some(
    ({ value, defaultValue, readOnly, inputMode }) =>
      !readOnly && value !== defaultValue && (withNumbers || !inputMode),
  );
}

export const BEGUN: Question = {
  title: 'Close this?',
  text: 'What you began here would be gone.',
  yes: 'Close',
  no: 'Go on',
};

/** Lets the player out of a window by every way, such as Escape or a phone's back button, once `mayLeave` agrees. */
export function guardDialog(dialog: HTMLDialogElement, mayLeave: () => true | Promise<boolean>) {
  dialog.oncancel = (event) => {
    // A file picker inside tells of its own.
    if (event.target !== dialog) return;
    const answer = mayLeave();
    if (answer === true) return;
    event.preventDefault();
    void answer.then((isSure) => isSure && dialog.close());
  };
}

/** Closes a window for a player who wants out of it. */
export function leaveDialog(dialog: HTMLDialogElement) {
  if (dialog.dispatchEvent(new Event('cancel', { cancelable: true }))) dialog.close();
}

/**
 * Shows a window over the page until the player leaves it, or presses beside it while nothing would be lost. `loss` is the
 * question for whoever leaves it otherwise.
 */
export function showDialog(
  dialog: HTMLDialogElement,
  loss: () => Question | false = () => isWritten(dialog) && BEGUN,
) {
  guardDialog(dialog, () => {
    const question = loss();
    return !question || ask(question);
  });
  // A press on the dialog itself is one beside what it holds.
  dialog.onclick = ({ target }) => {
    if (target === dialog && !loss()) dialog.close();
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
