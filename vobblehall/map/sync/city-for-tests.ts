import { vi } from 'vitest';
import type { PlotTile } from '../../../records/city.ts';

type Answer = unknown | ((args: Record<string, unknown>) => unknown);

export const anna = { handle: '@Anna', balance: 10_000, level: 2, value: 5000 };

export function plot(x: number, y: number, item: string | null = null): PlotTile {
  return { x, y, handle: '@anna', item, skin: null, clan: '' };
}

/** Loads the page's city. The server's answers are values, promises, functions of the arguments, or errors. */
export async function openCity({ player = '', store = {}, ...more }: Options = {}) {
  const stored = new Map(Object.entries(store).map(([key, value]) => [key, JSON.stringify(value)]));
  if (player)
    stored.set('korl-auth', JSON.stringify({ at: 'token', rt: 'r', exp: Date.now() + 1e9, handle: player }));
  const answers: Record<string, Answer> = {
    empire_items: [{ code: 'house' }],
    empire_map: [plot(10, 10, 'house')],
    empire_district_map: [],
    empire_board: [],
    empire_car_models: [],
    empire_traffic: [],
    empire_me: anna,
    empire_level_info: null,
    ...more.answers,
  };
  const calls: string[] = [];
  const canvas = { clientWidth: 900, clientHeight: 600 };
  const panel = {
    text: '',
    replaceChildren: (line: { textContent: string }) => (panel.text = line.textContent),
  };
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, text: string) => stored.set(key, text),
    removeItem: (key: string) => stored.delete(key),
  });
  vi.stubGlobal('document', {
    getElementById: (id: string) => ({ ccv: canvas, cpanel: panel })[id] ?? null,
    querySelector: () => null,
    querySelectorAll: () => [],
    createElement: () => ({}),
  });
  vi.stubGlobal('matchMedia', () => ({ matches: false }));
  vi.stubGlobal('fetch', async (address: string, init?: { body?: string }) => {
    const name = /\/([\w-]+)(\?.*)?$/.exec(address)?.[1] ?? '';
    calls.push(name);
    const found = answers[name];
    const answer = await (typeof found === 'function' ? found(JSON.parse(init?.body ?? '{}')) : found);
    // The server's clock, as tests may change `Date.now`.
    const headers = { 'x-now': new Date().toISOString() };
    return answer instanceof Error
      ? new Response(answer.message, { status: 400 })
      : Response.json(answer ?? null, { headers });
  });
  vi.resetModules();
  // Tests needn't wait until the page is idle.
  vi.doMock('../../core/idle.ts', () => ({ whenIdle: (work: () => void) => work() }));
  const { ZEZO } = await import('../state.ts');
  const { toast } = await import('../../core/message.ts');
  const { zezoDraw } = await import('../showing.ts');
  const { zezoLoad } = await import('./loading.ts');
  const { zezoAct } = await import('./actions.ts');
  const toasts: string[] = [];
  const drawn: string[][] = [];
  // Replaces the message, whose timer would outlast a slow test.
  toast.wrap('test', () => (text) => void toasts.push(text));
  zezoDraw.after('test', () =>
    drawn.push(Object.values(ZEZO.map).map((tile) => `${tile.x},${tile.y} ${tile.item}`)),
  );
  return { ZEZO, zezoLoad, zezoAct: zezoAct as Act, answers, calls, toasts, drawn, panel, kept: stored };
}

/** Tests may use made-up procedures. */
type Act = (
  action: string,
  args: object,
  success?: string | ((answer: never) => string),
  button?: HTMLButtonElement,
  mend?: (refusal: unknown) => Promise<object | null>,
) => Promise<unknown>;

interface Options {
  player?: string;
  store?: Record<string, unknown>;
  answers?: Record<string, Answer>;
}

/** An answer that arrives when the test sends it. */
export function later<T>() {
  let send = (_answer: T) => {};
  const answer = new Promise<T>((resolve) => {
    send = resolve;
  });
  return { answer, send };
}
