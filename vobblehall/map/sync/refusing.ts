import { textOf } from '../../core/errors.ts';
import { type MessageAction, toast, type toastImportant } from '../../core/message.ts';
import { cErr, isRefusal } from './action-errors.ts';

interface Solution {
  action?: MessageAction | undefined;
  /** Replaces the message, if the page knows more. */
  message?: string | undefined;
}

/** Buttons that lead to what a refusal asks for, by its code. Features add their own. */
export const solutions: Record<string, () => Solution | undefined> = Object.create(null);

let replacement: string | undefined;

/** Tells the player why the city refuses something, with a button that leads to what is missing. */
export function refuse(
  refusal: unknown,
  message = cErr(refusal),
  showMessage: typeof toastImportant = showToast,
) {
  const solution = solutions[textOf(refusal)]?.();
  replacement = solution?.message;
  showMessage(replacement ?? message, solution?.action);
}

/** Whether a message is a refusal, also if the page has replaced it. */
export function refuses(message: string) {
  return message === replacement || isRefusal(message);
}

function showToast(text: string, action?: MessageAction) {
  toast(text, false, action);
}
