import { MIN_PASSWORD_LENGTH } from '../../../records/players/accounts.ts';
import { nameIn } from '../../shared/format.ts';
import type { Field } from './dialog.ts';
import { Mistake } from './service.ts';

export const nameRule = '3 to 15 letters, numbers or _.';

export const email: Field = {
  label: 'Email',
  name: 'email',
  type: 'email',
  autocomplete: 'email',
  placeholder: 'you@example.com',
};

export const password: Field = {
  label: 'Password',
  name: 'password',
  type: 'password',
  autocomplete: 'current-password',
};

export const newPassword: Field = {
  ...password,
  autocomplete: 'new-password',
  placeholder: `At least ${MIN_PASSWORD_LENGTH} characters`,
  minLength: MIN_PASSWORD_LENGTH,
};

export function nameField(value: string): Field {
  return {
    label: 'Username',
    name: 'username',
    autocomplete: 'off',
    placeholder: '@yourname',
    maxLength: 16,
    value,
  };
}

/** Adds a missing @. Returns null if the name isn't valid. Guests may have shorter names. */
export function username(typed = '') {
  const name = nameIn(typed);
  return name && name.length > 3 ? name : null;
}

export function usernameIn(values: Record<string, string>, mistake: string) {
  return username(values.username) ?? refuse(mistake);
}

export function emailIn(values: Record<string, string>) {
  const typed = values.email?.trim() ?? '';
  return /^[^\s@]+@[^\s@]+\.[^\s@]{2,}$/.test(typed) ? typed : refuse('Fill in a valid email.');
}

export function passwordIn(values: Record<string, string>) {
  return values.password || refuse('Fill in your password.');
}

export function newPasswordIn(values: Record<string, string>) {
  const typed = values.password ?? '';
  return typed.length >= MIN_PASSWORD_LENGTH
    ? typed
    : refuse(`Your password needs at least ${MIN_PASSWORD_LENGTH} characters.`);
}

function refuse(mistake: string): never {
  throw new Mistake(mistake);
}
