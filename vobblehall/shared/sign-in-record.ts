import { ls, lss } from './device.ts';

/** A player's sign-in, as the device keeps it under `korl-auth`. */
export interface SignIn {
  /** The access token and the one that renews it. */
  at: string;
  rt: string;
  /** When the access token expires, in milliseconds since 1970. */
  exp: number;
  /** Missing between the return from X and the backend's answer. */
  handle?: string;
  kind?: 'x' | 'email';
  avatar?: string | null;
}

/** What the backend's accounts service answers, or leaves in the fragment of a link. */
export interface Tokens {
  access_token: string;
  refresh_token?: string;
  expires_in?: number | string;
}

export function signInFrom({ access_token, refresh_token = '', expires_in }: Tokens): SignIn {
  return { at: access_token, rt: refresh_token, exp: Date.now() + (Number(expires_in) || 3600) * 1000 };
}

/** Whose account was last in use on this device, from when its player logs out. */
const LAST = 'korl-last-account';

export function rememberAccount({ handle, kind }: SignIn) {
  if (handle) lss(LAST, { handle, kind });
}

export function lastAccount() {
  return ls<Pick<SignIn, 'handle' | 'kind'>>(LAST, {});
}

interface Claims {
  /** The account's id. */
  sub?: string;
  /** The sign-in's own, by which the city's server ends it. */
  session?: string;
  user_metadata?: { avatar_url?: string; picture?: string; korl_handle?: string };
}

/** What an access token says about its player. */
export function jwtClaims(token: string): Claims | null {
  try {
    const payload = token.split('.')[1]?.replaceAll('-', '+').replaceAll('_', '/') ?? '';
    const bytes = Uint8Array.from(atob(payload), (letter) => letter.charCodeAt(0));
    return JSON.parse(new TextDecoder().decode(bytes));
  } catch {
    return null;
  }
}

/** The two kinds of accounts stay apart, so whoever chooses has to know. */
export const NOT_BY_EMAIL = `A city with an email account can never join a clan${SETTINGS.avaxPrizes ? ' or win AVAX' : ''}.`;
