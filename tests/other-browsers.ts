/** WebKit and Firefox, for journeys outside of Chromium. Each runs with Debian's own driver and WebDriver commands. */
import { type ChildProcess, spawn } from 'node:child_process';
import fs from 'node:fs';
import net from 'node:net';
import os from 'node:os';
import path from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';
import { firefox as findFirefox } from '../tools/needs.js';

/** Covers the start of a browser on a busy machine. */
const TIMEOUT_MS = 90_000;

/** Runs a WebDriver command, such as `Navigate`. */
type Command = (name: string, body?: object) => Promise<unknown>;

interface Driver {
  command: Command;
  stop(): void;
}

interface Size {
  width: number;
  height: number;
}

/** Retries until there is an answer. */
async function until<Answer>(condition: string, ask: () => Answer | undefined | Promise<Answer | undefined>) {
  const end = Date.now() + TIMEOUT_MS;
  while (Date.now() < end) {
    const answer = await ask();
    if (answer) return answer;
    await wait(100);
  }
  throw new Error(`Waited in vain for ${condition}`);
}

/** Uses a virtual screen. */
async function startWebKit({ width, height }: Size): Promise<Driver> {
  const size = `${width + 100}x${height + 100}x24`;
  const screen = spawn('Xvfb', ['-displayfd', '1', '-screen', '0', size, '-nolisten', 'tcp'], {
    stdio: ['ignore', 'pipe', 'ignore'],
  });
  const display = await new Promise<string>((resolve) =>
    screen.stdout.once('data', (text) => resolve(`${text}`)),
  );
  const port = await freePort();
  const driver = spawn('WebKitWebDriver', [`--port=${port}`], {
    stdio: 'ignore',
    env: {
      ...process.env,
      DISPLAY: `:${display.trim()}`,
      GDK_BACKEND: 'x11',
      // Renders on the CPU, as software graphics drivers may crash.
      LIBGL_ALWAYS_SOFTWARE: '1',
      WEBKIT_SKIA_ENABLE_CPU_RENDERING: '1',
      WEBKIT_DISABLE_DMABUF_RENDERER: '1',
      // Allows tests to run as root. They only open the game.
      WEBKIT_DISABLE_SANDBOX_THIS_IS_DANGEROUS: '1',
    },
  });

  async function ask(address: string, method: 'GET' | 'POST' | 'DELETE', body?: object) {
    const answer = await fetch(`http://127.0.0.1:${port}${address}`, {
      method,
      headers: { 'content-type': 'application/json' },
      ...(body && { body: JSON.stringify(body) }),
    });
    const { value } = (await answer.json()) as { value: unknown };
    if (!answer.ok) throw new Error(JSON.stringify(value));
    return value;
  }
  await until('the driver of WebKit', () => ask('/status', 'GET').catch(() => undefined));
  const { sessionId } = (await ask('/session', 'POST', { capabilities: {} })) as { sessionId: string };
  const addresses = new Map([
    ['Navigate', 'url'],
    ['Refresh', 'refresh'],
    ['ExecuteScript', 'execute/sync'],
    ['PerformActions', 'actions'],
    ['SetWindowRect', 'window/rect'],
    ['SetTimeouts', 'timeouts'],
  ]);
  return {
    command: (name, body = {}) => ask(`/session/${sessionId}/${addresses.get(name)}`, 'POST', body),
    stop: stopper(driver, screen),
  };
}

function freePort() {
  return new Promise<number>((found) => {
    const server = net.createServer().listen(0, '127.0.0.1', () => {
      const { port } = server.address() as net.AddressInfo;
      server.close(() => found(port));
    });
  });
}

/** Uses Firefox's own protocol: each message is its length, a colon and a JSON list. */
async function startFirefox({ width, height }: Size): Promise<Driver> {
  const profile = fs.mkdtempSync(path.join(os.tmpdir(), 'firefox-'));
  fs.writeFileSync(`${profile}/user.js`, 'user_pref("marionette.port", 0);\n');
  const size = [`--width=${width}`, `--height=${height}`];
  const browser = spawn(findFirefox(), ['--headless', '--marionette', '--profile', profile, ...size], {
    stdio: 'ignore',
  });
  const portFile = `${profile}/MarionetteActivePort`;
  const port = await until('Firefox', () =>
    fs.existsSync(portFile) ? Number(fs.readFileSync(portFile)) : undefined,
  );
  const socket = net.connect(port, '127.0.0.1');
  const waiting = new Map<number, (answer: [error: object | null, result: { value?: unknown }]) => void>();
  let read = Buffer.alloc(0);
  socket.on('data', (piece) => {
    read = Buffer.concat([read, piece]);
    for (;;) {
      const colon = read.indexOf(':');
      const end = colon + 1 + Number(read.subarray(0, colon));
      if (colon < 0 || read.length < end) return;
      const answer = JSON.parse(read.subarray(colon + 1, end).toString());
      read = read.subarray(end);
      // The first message is a greeting, not an answer.
      if (Array.isArray(answer)) waiting.get(answer[1])?.([answer[2], answer[3]]);
    }
  });
  let last = 0;
  async function command(name: string, body = {}) {
    const id = ++last;
    const text = JSON.stringify([0, id, `WebDriver:${name}`, body]);
    const answered = new Promise<[object | null, { value?: unknown }]>((done) => waiting.set(id, done));
    socket.write(`${Buffer.byteLength(text)}:${text}`);
    const [error, result] = await answered;
    waiting.delete(id);
    if (error) throw new Error(JSON.stringify(error));
    return result?.value;
  }
  await command('NewSession');
  const stop = stopper(browser);
  return {
    command,
    stop() {
      socket.destroy();
      browser.once('exit', () => fs.rmSync(profile, { recursive: true, force: true }));
      stop();
    },
  };
}

function stopper(...started: ChildProcess[]) {
  const stop = () => {
    for (const child of started) child.kill();
  };
  process.once('exit', stop);
  return stop;
}

const browsers = { WebKit: startWebKit, Firefox: startFirefox };

/** Opens an address in one of these browsers. */
export async function openOther(name: keyof typeof browsers, address: string, size: Size) {
  const { command, stop } = await browsers[name](size);
  const act = (type: string, actions: object[]) =>
    command('PerformActions', { actions: [{ type, id: type, actions }] });

  /** Runs a function in the page, and returns its result. */
  function ask<Answer, Given extends unknown[]>(question: (...given: Given) => Answer, ...args: Given) {
    const script = `return (${question})(...arguments)`;
    return command('ExecuteScript', { script, args }) as Promise<Answer>;
  }
  /**
   * Presses an element once it doesn't move and isn't covered. Repeats presses that are lost while the page is busy.
   */
  async function press(name: string) {
    let before = '';
    await until(name, async () => {
      const place = await ask(placeOf, name);
      const isStill = String(place) === before;
      before = String(place);
      if (!place || !isStill) return false;
      const [x, y] = place;
      await act('pointer', [
        { type: 'pointerMove', x, y },
        { type: 'pointerDown', button: 0 },
        { type: 'pointerUp', button: 0 },
      ]);
      await wait(300);
      return ask(() => 'wasPressed' in window);
    });
  }
  function type(text: string) {
    const keys = [...text].flatMap((value) => [
      { type: 'keyDown', value },
      { type: 'keyUp', value },
    ]);
    return act('key', keys);
  }

  await command('SetTimeouts', { script: TIMEOUT_MS, pageLoad: TIMEOUT_MS });
  await command('SetWindowRect', { x: 0, y: 0, ...size });
  await command('Navigate', { url: address });
  return {
    ask,
    press,
    type,
    reload: () => command('Refresh'),
    until: (condition: string, question: () => unknown) => until(condition, () => ask(question)),
    close: stop,
  };
}

/**
 * Runs in the page. Returns the middle of the first matching element that can be pressed. The page records the press.
 */
function placeOf(start: string): [number, number] | undefined {
  for (const found of document.querySelectorAll<HTMLElement>('button, a, input, [role="button"]')) {
    const label = found instanceof HTMLInputElement ? found.labels?.[0] : found;
    const name = found.ariaLabel || label?.textContent || '';
    if (!name.trim().startsWith(start) || !found.checkVisibility()) continue;
    found.scrollIntoView({ block: 'nearest' });
    const { left, top, width, height } = found.getBoundingClientRect();
    const [x, y] = [Math.round(left + width / 2), Math.round(top + height / 2)];
    if (!found.contains(document.elementFromPoint(x, y))) continue;
    Reflect.deleteProperty(window, 'wasPressed');
    window.addEventListener('click', () => Object.assign(window, { wasPressed: true }), { capture: true });
    return [x, y];
  }
  return undefined;
}
