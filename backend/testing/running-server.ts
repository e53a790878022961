/** The real server, running on a port of its own. */
import { spawn } from 'node:child_process';

interface Tokens {
  access_token: string;
  refresh_token: string;
}

export type RunningServer = Awaited<ReturnType<typeof startServer>>;

let homes = 0;

/** Has whoever sends this play on a network of their own, as players who share one can do little for each other. */
export function atHome() {
  homes++;
  return { 'x-forwarded-for': `10.${(homes >> 16) % 256}.${(homes >> 8) % 256}.${homes % 256}` };
}

/** Starts the built server with settings from the environment, such as `DATA_DIR`. */
export async function startServer(env: NodeJS.ProcessEnv) {
  const options = ['--enable-source-maps', '--import', './backend/testing/time.js'];
  const server = spawn(process.execPath, [...options, '.build/server.js'], {
    env: { ...process.env, PORT: '0', NEWCOMERS: '1000000', ...env },
    // By the fourth one the server notices when whoever started it is gone.
    stdio: ['ignore', 'pipe', 'pipe', 'ipc'],
  });
  const ended = new Promise((done) => server.once('exit', done));
  let complaints = '';
  server.stderr?.on('data', (text) => {
    complaints += text;
  });
  let said = '';
  const address = await new Promise<string>((ready, failed) => {
    server.stdout?.on('data', (text) => {
      said += text;
      const [open] = /http:\/\/[^/]+/.exec(said) ?? [];
      if (open) ready(open);
    });
    server.once('close', () => failed(new Error(complaints.trim())));
  });

  const headersOf = new Map<string, Record<string, string>>();

  /** Asks the server as the page does. A refusal is an error whose text holds the code. */
  async function ask<Answer>(path: string, body: object = {}, token = ''): Promise<Answer> {
    if (token && !headersOf.has(token))
      headersOf.set(token, { authorization: `Bearer ${token}`, ...atHome() });
    const headers = { 'content-type': 'application/json', ...headersOf.get(token) };
    const answer = await fetch(address + path, { method: 'POST', headers, body: JSON.stringify(body) });
    const text = await answer.text();
    if (!answer.ok) throw new Error(text);
    return text && JSON.parse(text);
  }

  return {
    address,
    ask,
    /** The number under which the system knows it. */
    process: server.pid,
    /** The page with the mails that players would get. */
    mails: () => /\/outside\/mail\S+/.exec(said)?.[0] ?? '',
    /**
     * Lets seconds pass: for the whole city, which then does what has become due, or only on its chain, for whatever is
     * locked there. What a view compares with the database's own clock stays as it was.
     */
    async advance(seconds: number, where: 'city' | 'chain') {
      const done = new Promise((answer) => server.once('message', answer));
      server.send({ seconds, where });
      await done;
    },
    /** What the server had to say about its own errors: not what fails in pages, nor that a busy machine takes long. */
    complaints: () =>
      complaints.replace(/^(In a player's page: .*|.* has taken more than \d+ seconds\.)\n/gm, ''),
    /** Makes an account with a name, on a device of its own or another one's, and tells its tokens. */
    async join(handle: string, device = handle) {
      const account = { email: `${handle.slice(1)}@city.test`, password: `${handle} lives here` };
      const tokens = await ask<Tokens>('/auth/v1/signup', account);
      await ask('/rest/v1/rpc/email_claim', { p_handle: handle, p_device: device }, tokens.access_token);
      return tokens;
    },
    /** Stops it in order, or at once with `SIGKILL`. The answer is 0 where it came to its end by itself. */
    async end(signal: NodeJS.Signals = 'SIGTERM') {
      server.kill(signal);
      return ended;
    },
  };
}
