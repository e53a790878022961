import { createHash, randomBytes } from 'node:crypto';
import { MINUTE } from '../../records/time.ts';
import type { ServerSettings } from '../../settings.ts';
import { refusalMessage } from '../accounts/x-sign-in.ts';
import { hashed } from '../call.ts';
import { handle, need } from '../define.ts';
import { type HttpRequest, json, type Routes, redirect } from '../http/http.ts';
import { rateLimit } from '../http/rate-limit.ts';
import { escapeHtml, smallPage } from '../http/small-page.ts';
import type { Store } from '../store.ts';

interface Person {
  name: string;
  challenge: string;
}

const cookie = 'x-browser';

function browserOf(visit: HttpRequest) {
  return new RegExp(`${cookie}=([\\w-]{43})`).exec(visit.headers.cookie ?? '')?.[1];
}

function namePage(message = '') {
  return smallPage(
    'Sign in with X',
    `<form method="post" class="cbox">
      <h1>Sign in with X</h1>
      <p>This city runs without the real X, so pick the name that you have there. It then belongs to this browser.</p>
      <label class="cfield">Your X name <input name="handle" placeholder="@yourname" maxlength="16" required autofocus></label>
      <p role="alert" class="dn">${escapeHtml(message)}</p>
      <button class="btn">Sign in</button>
      <button class="btn ghost" name="cancel" formnovalidate>Cancel</button>
    </form>`,
  );
}

/** Stands in for X. Players pick a name, which then belongs to their browser. */
export function xPage(store: Store, settings: ServerSettings): Routes {
  const names = rateLimit(settings.newcomers, 60);

  /** Stores a code for the way back to the game. In the database, so that the city's other servers know it, too. */
  async function remember({ name, challenge }: Person) {
    const code = randomBytes(32).toString('base64url');
    await store.atomic(async (call) => {
      await call.one`delete from x_codes where at < ${new Date(call.now.getTime() - MINUTE)}`;
      await call.one`insert into x_codes values (${hashed(code)}, ${name}, ${challenge}, ${call.now})`;
    });
    return code;
  }

  async function take(code: string) {
    const person = await store.atomic(
      (call) => call.one<Person>`delete from x_codes where code = ${hashed(code)}
        and at > ${new Date(call.now.getTime() - MINUTE)} returning name, challenge`,
    );
    need(person, 'unknown code');
    return person;
  }

  return {
    'GET /outside/x/authorize': () => namePage(),

    async 'POST /outside/x/authorize'(visit) {
      const query = visit.address.searchParams;
      // Relative, for the same reason as in `gameUrl`.
      const back = `/auth/v1/callback?${new URLSearchParams({ state: query.get('state') ?? '' })}`;
      const form = new URLSearchParams(visit.body.toString());
      if (form.has('cancel')) return redirect(`${back}&error=access_denied`);
      const name = `@${form.get('handle')?.trim().replace(/^@/, '')}`;
      if (!handle(name)) return namePage('A name has up to 15 letters, numbers or _.');
      const browser = browserOf(visit) ?? randomBytes(32).toString('base64url');
      const picking = store.atomic(async (call) => {
        const isNew = await call.one`insert into x_names values (${name.toLowerCase()}, ${hashed(browser)})
          on conflict do nothing returning browser`;
        if (isNew) names.count(visit.from);
        return call.one<{
          browser: string;
        }>`select browser from x_names where handle_key = ${name.toLowerCase()}`;
      });
      const owner = await picking.catch(refusalMessage);
      if (typeof owner === 'string') return namePage(owner);
      if (owner?.browser !== hashed(browser))
        return namePage('This name belongs to somebody in another browser.');
      const code = await remember({ name, challenge: query.get('code_challenge') ?? '' });
      const keep = `${cookie}=${browser}; HttpOnly; SameSite=Lax; Path=/outside/x/; Max-Age=31536000`;
      return { status: 302, headers: { location: `${back}&code=${code}`, 'set-cookie': keep } };
    },

    async 'POST /outside/x/2/oauth2/token'(visit) {
      const { code = '', code_verifier: verifier = '' } = Object.fromEntries(
        new URLSearchParams(visit.body.toString()),
      );
      const person = await take(code);
      need(
        createHash('sha256').update(verifier).digest('base64url') === person.challenge,
        'bad_verifier',
        401,
      );
      return json({ access_token: await remember(person) });
    },

    async 'GET /outside/x/2/users/me'(visit) {
      const { name } = await take(visit.headers.authorization?.replace('Bearer ', '') ?? '');
      return json({ data: { id: `standing-in:${name.toLowerCase()}`, username: name.slice(1) } });
    },
  };
}
