import { spawn } from 'node:child_process';

interface Tokens {
  access_token: string;
  refresh_token: string;
}

export type RunningServer = Awaited<ReturnType<typeof startServer>>;

let networks = 0;

/** Returns headers for a new network, since players who share one can do little for each other. */
export function newNetwork() {
  networks++;
  return { 'x-forwarded-for': `10.${(networks >> 16) % 256}.${(networks >> 8) % 256}.${networks % 256}` };
}

/** Starts the built server. The environment contains its settings, such as `DATA_DIR`. */
export async function startServer(env: NodeJS.ProcessEnv) {
  const options = ['--enable-source-maps', '--import', './backend/testing/time.js'];
  const server = spawn(process.execPath, [...options, '.build/server.js'], {
    env: { ...process.env, PORT: '0', NEWCOMERS: '1000000', ...env },
    // The server exits when this IPC channel closes.
    stdio: ['ignore', 'pipe', 'pipe', 'ipc'],
  });
  const ended = new Promise((done) => server.once('exit', done));
  let errorLog = '';
  server.stderr?.on('data', (text) => {
    errorLog += text;
  });
  let output = '';
  const address = await new Promise<string>((ready, failed) => {
    server.stdout?.on('data', (text) => {
      output += text;
      const [open] = /http:\/\/[^/]+/.exec(output) ?? [];
      if (open) ready(open);
    });
    server.once('close', () => failed(new Error(errorLog.trim())));
  });

  const headersOf = new Map<string, Record<string, string>>();

  /** Sends a request like the page. Throws refusals as errors that contain the code. */
  async function ask<Answer>(path: string, body: object = {}, token = ''): Promise<Answer> {
    if (token && !headersOf.has(token))
      headersOf.set(token, { authorization: `Bearer ${token}`, ...newNetwork() });
    const headers = { 'content-type': 'application/json', ...headersOf.get(token) };
    const answer = await fetch(address + path, { method: 'POST', headers, body: JSON.stringify(body) });
    const text = await answer.text();
    if (!answer.ok) throw new Error(text);
    return text && JSON.parse(text);
  }

  return {
    address,
    ask,
    process: server.pid,
    /** The address of the local mail page. */
    mails: () => /\/outside\/mail\S+/.exec(output)?.[0] ?? '',
    /**
     * Advances the clock by some seconds, either for the whole city, whose due jobs then run, or only on its chain, to
     * unlock something. The database's own clock doesn't change.
     */
    async advance(seconds: number, clock: 'city' | 'chain') {
      const done = new Promise((answer) => server.once('message', answer));
      server.send({ seconds, where: clock });
      await done;
    },
    /** The server's error log, without errors of pages and warnings about slow requests. */
    errorLog: () =>
      errorLog.replace(/^(In a player's page: .*|.* has taken more than \d+ seconds\.)\n/gm, ''),
    /** Creates a player, on a device of their own by default, and returns the tokens. */
    async join(handle: string, device = handle) {
      const account = { email: `${handle.slice(1)}@city.test`, password: `${handle} lives here` };
      const tokens = await ask<Tokens>('/auth/v1/signup', account);
      await ask('/rest/v1/rpc/email_claim', { p_handle: handle, p_device: device }, tokens.access_token);
      return tokens;
    },
    /** Shuts the server down, or kills it with `SIGKILL`. Returns the exit code, 0 after a clean shutdown. */
    async end(signal: NodeJS.Signals = 'SIGTERM') {
      server.kill(signal);
      return ended;
    },
  };
}
