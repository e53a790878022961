import { ls, lss } from './device.ts';

/** The player's sign-in, stored on the device as `korl-auth`. */
export interface SignIn {
  /** Access token and refresh token. */
  at: string;
  rt: string;
  /** When the access token expires, in milliseconds since 1970. */
  exp: number;
  /** Missing until the server has confirmed a sign-in with X. */
  handle?: string;
  kind?: 'x' | 'email';
  avatar?: string | null;
}

/** The response of the accounts service, also found in the fragment of sign-in links. */
export interface Tokens {
  access_token: string;
  refresh_token?: string;
  expires_in?: number | string;
}

export function signInFrom({ access_token, refresh_token = '', expires_in }: Tokens): SignIn {
  return { at: access_token, rt: refresh_token, exp: Date.now() + (Number(expires_in) || 3600) * 1000 };
}

/** The storage key of the account that was last signed out on this device. */
const LAST_ACCOUNT_KEY = 'korl-last-account';

export function rememberAccount({ handle, kind }: SignIn) {
  if (handle) lss(LAST_ACCOUNT_KEY, { handle, kind });
}

export function lastAccount() {
  return ls<Pick<SignIn, 'handle' | 'kind'>>(LAST_ACCOUNT_KEY, {});
}

interface Claims {
  /** The account's id. */
  sub?: string;
  /** The session's id, by which the server can end it. */
  session?: string;
  user_metadata?: { avatar_url?: string; picture?: string; korl_handle?: string };
}

/** Decodes an access token, without verifying it. */
export function jwtClaims(token: string): Claims | null {
  try {
    const payload = token.split('.')[1]?.replaceAll('-', '+').replaceAll('_', '/') ?? '';
    const bytes = Uint8Array.from(atob(payload), (letter) => letter.charCodeAt(0));
    return JSON.parse(new TextDecoder().decode(bytes));
  } catch {
    return null;
  }
}

/** Players have to know this before they choose how to sign up. */
export const NOT_BY_EMAIL = `A city with an email account can never join a clan${SETTINGS.avaxPrizes ? ' or win AVAX' : ''}.`;
