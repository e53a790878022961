import { forOwnServer, pageAddress } from '../../shared/address.ts';
import { device, ls, lss } from '../../shared/device.ts';
import { nameIn } from '../../shared/format.ts';
import { expectSignIn } from '../../shared/sign-in-link.ts';
import { jwtClaims, lastAccount, type SignIn, signInFrom, type Tokens } from '../../shared/sign-in-record.ts';
import { close, type Screen, show } from './dialog.ts';
import {
  email,
  emailIn,
  nameField,
  nameRule,
  newPassword,
  newPasswordIn,
  password,
  passwordIn,
  username,
  usernameIn,
} from './fields.ts';
import { Mistake, reason, request } from './service.ts';

const day = 24 * 60;

const note =
  'Email accounts can play every game, trade points on the Vobblehall and collect badges. The herd chat and Clans stay for X accounts only. Tip: use a password you do not use anywhere else. KORLAN never asks for your wallet or seed phrase.';

function tabs(current: 'Log in' | 'Create account') {
  const tabList = [
    { text: 'Log in', open: () => show(logIn()) },
    { text: 'Create account', open: () => show(signUp()) },
  ];
  return tabList.map((tab) => ({ ...tab, here: tab.text === current }));
}

export function logIn(): Screen {
  return {
    tabs: tabs('Log in'),
    title: 'Log in',
    subtitle: 'With your email and password.',
    fields: [email, password],
    action: 'Log in',
    async submit(values) {
      const typed = { email: emailIn(values), password: passwordIn(values) };
      await finish(signInFrom(await request<Tokens>('/auth/v1/token?grant_type=password', typed)));
    },
    link: { text: 'Forgot password?', open: () => show(forgotten()) },
    hint: note,
  };
}

export function signUp(): Screen {
  let asking: ReturnType<typeof setTimeout>;
  return {
    tabs: tabs('Create account'),
    title: 'Create account',
    subtitle: 'Free. Your username works on every device.',
    fields: [
      {
        ...nameField(guestName()),
        hint: `${nameRule} Already playing as a guest on this device? Use that name to keep your scores.`,
        watch(input, hint) {
          clearTimeout(asking);
          // Keeps the fields below in place, as the text may get shorter.
          hint.style.minHeight ||= getComputedStyle(hint).height;
          const name = username(input.value);
          input.classList.toggle('bad', !name && Boolean(input.value));
          hint.textContent = nameRule;
          if (!name) return;
          asking = setTimeout(async () => {
            const free = await isFree(name).catch(() => null);
            if (free === null || username(input.value) !== name) return;
            input.classList.toggle('bad', !free);
            hint.textContent = free ? `${name} is free.` : `${name} is taken. Try another one.`;
          }, 450);
        },
      },
      email,
      newPassword,
    ],
    action: 'Create account',
    async submit(values) {
      const name = usernameIn(values, `Pick a username: ${nameRule}`);
      const typed = { email: emailIn(values), password: newPasswordIn(values) };
      if (!(await isFree(name))) throw new Error('handle_taken');
      const account = { ...typed, data: { korl_handle: name } };
      const answer = await request<Tokens | { access_token?: never }>(`/auth/v1/signup?${back()}`, account);
      if (answer.access_token) return finish(signInFrom(answer), name);
      expectSignIn(day);
      const text = `Almost there. We sent a confirmation link to ${typed.email}. Open it on this device to activate ${name}.`;
      show(checkMail(text));
    },
    hint: note,
  };
}

export function forgotten(): Screen {
  return {
    title: 'Reset password',
    subtitle: 'We send you a link to set a new password.',
    fields: [email],
    action: 'Send reset link',
    async submit(values) {
      const typed = emailIn(values);
      await request(`/auth/v1/recover?${back()}`, { email: typed });
      expectSignIn(day);
      show(checkMail(`If there is an account for ${typed}, you will get a link to set a new password.`));
    },
    link: { text: 'Back to log in', open: () => show(logIn()) },
  };
}

/** Opened by the link in a recovery mail. */
export function setPassword(signedIn: SignIn): Screen {
  let sent = '';
  return {
    title: 'Set a new password',
    subtitle: 'Choose a new password for your account.',
    fields: [{ ...newPassword, label: 'New password' }],
    action: 'Save password',
    async submit(values) {
      const chosen = newPasswordIn(values);
      await request('/auth/v1/user', { password: chosen }, signedIn.at, 'PUT').catch((failure) => {
        const isSamePassword = String(failure).includes('same_password');
        // The first request may have succeeded, although its answer was lost.
        if (isSamePassword && chosen === sent) return;
        if (!isSamePassword) sent = chosen;
        throw failure;
      });
      sent = chosen;
      await finish(signedIn);
    },
  };
}

function pickName(signedIn: SignIn, suggestion = guestName()): Screen {
  return {
    title: 'Pick your username',
    subtitle: 'This is your name on the leaderboards and the Vobblehall.',
    fields: [nameField(suggestion)],
    action: 'Save username',
    submit: (values) => claim(signedIn, usernameIn(values, `Use ${nameRule}`)),
  };
}

/** The player's name as a guest on this device, unless it belongs to an account. */
function guestName() {
  const name = ls('korl-name', '');
  return name === lastAccount().handle ? '' : name;
}

function checkMail(text: string): Screen {
  return {
    title: 'Check your email',
    text,
    action: 'OK',
    submit: close,
    hint: 'No email after a few minutes? Check your spam folder.',
  };
}

/** Signs the player in. A new account first gets a name. */
export async function finish(
  signedIn: SignIn,
  suggestion = jwtClaims(signedIn.at)?.user_metadata?.korl_handle,
) {
  const player = await request<{ handle?: string }>(
    '/rest/v1/rpc/korl_login',
    forOwnServer({ p_device: device() }),
    signedIn.at,
  );
  if (player.handle) return save(signedIn, player.handle);
  if (!suggestion) return show(pickName(signedIn));
  try {
    await claim(signedIn, suggestion);
  } catch (failure) {
    if (failure instanceof Mistake) throw failure;
    const isTaken = String(failure).includes('handle_taken');
    const message = isTaken
      ? `${suggestion} is taken in the meantime. Pick another username.`
      : reason(failure);
    show(pickName(signedIn, suggestion), message);
  }
}

async function claim(signedIn: SignIn, name: string) {
  const p_guest = nameIn(String(ls('korl-name', '')));
  const claimed = { p_handle: name, p_device: device(), ...forOwnServer({ p_guest }) };
  const { handle } = await request<{ handle: string }>('/rest/v1/rpc/email_claim', claimed, signedIn.at);
  save(signedIn, handle);
}

/** The game reads the sign-in when the page loads. */
function save(signedIn: SignIn, handle: string) {
  lss('korl-auth', { ...signedIn, handle, avatar: null, kind: 'email' });
  if (!ls('korl-auth', null)) {
    throw new Mistake('Your browser keeps nothing for this page. Let it store data, then log in again.');
  }
  lss('korl-name', handle);
  location.reload();
}

function isFree(name: string) {
  return request<boolean>('/rest/v1/rpc/email_name_free', {
    p_handle: name,
    p_device: device(),
  });
}

function back() {
  return `redirect_to=${encodeURIComponent(pageAddress())}`;
}
