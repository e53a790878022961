import { MIN_PASSWORD_LENGTH } from '../../../records/players/accounts.ts';
import { KEY, SB } from '../../shared/address.ts';
import { fetchWithTimeout } from '../../shared/fetch-with-timeout.ts';

/** Sends a request to the backend. `bearer` is the access token of a sign-in that isn't stored yet. */
export async function request<T>(path: string, body: object, bearer = '', method = 'POST') {
  const answer = await fetchWithTimeout(SB + path, {
    method,
    headers: {
      apikey: KEY,
      'Content-Type': 'application/json',
      ...(bearer && { Authorization: `Bearer ${bearer}` }),
    },
    body: JSON.stringify(body),
  });
  const text = await answer.text();
  const answerBody = parsed(text);
  if (answer.ok) return answerBody as T;
  throw new Error(
    answerBody?.msg ||
      answerBody?.message ||
      answerBody?.error_description ||
      answerBody?.error ||
      text ||
      `HTTP ${answer.status}`,
  );
}

function parsed(text: string) {
  try {
    return JSON.parse(text);
  } catch {
    return null;
  }
}

const words = {
  'invalid login credentials': 'Wrong email or password.',
  'email not confirmed': 'Confirm your email first. Check your inbox (and spam).',
  'user already registered': 'There is already an account with this email. Log in instead.',
  mail_not_sent: 'We could not send you an email. Try again in a few minutes.',
  bad_email: 'Fill in a valid email.',
  handle_taken: 'That username is taken.',
  bad_handle: 'Use 3 to 15 letters, numbers or _.',
  not_signed_in: 'Your session ended. Log in again.',
  'rate limit': 'Too many tries. Wait a few minutes and try again.',
  'password should be': `Pick a stronger password (at least ${MIN_PASSWORD_LENGTH} characters).`,
  same_password: 'That is your current password. Pick a new one.',
  weak: `Pick a stronger password (at least ${MIN_PASSWORD_LENGTH} characters).`,
};

/** An error that the player has to correct. Its message says how. */
export class Mistake extends Error {}

/** The message to show for an error. */
export function reason(failure: unknown) {
  if (failure instanceof Mistake) return failure.message;
  const text = String(failure).toLowerCase();
  const match = Object.entries(words).find(([part]) => text.includes(part));
  return match?.[1] ?? 'Something went wrong. Try again.';
}
