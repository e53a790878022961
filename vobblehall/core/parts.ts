import { fetchWithTimeout } from '../shared/fetch-with-timeout.ts';
import { whenIdle } from './idle.ts';
import { toast, type Way } from './message.ts';
import { stylesCame } from './styles.ts';

/** A part of the game that comes when it is first needed. */
export type Part = ReturnType<typeof part<object>>;

const FOLDER = '/vobblehall/parts/';
/** In milliseconds: whoever has pressed something and sees nothing for so long would press again. */
const LONG = 1000;

/** The server has other files by now: only a fresh page finds them. */
export class OtherVersion extends Error {}

/** The last press on each button that has had to wait for a part. */
const lastPress = new WeakMap<Element, Event>();

/** Files that have arrived, or are on their way. */
const files = new Map<string, Promise<unknown>>();

/**
 * A part of the game that comes when it is first needed, and is there from then on: `part(() => import('./editor.ts'))`.
 * What it adds to other features stands in its own `install()`. After a failure the next call tries again.
 */
export function part<Exports extends object>(load: () => Promise<Exports>) {
  let coming: Promise<Exports> | undefined;
  const it = {
    /** What it exports, once it is here. */
    here: undefined as Exports | undefined,
    bring() {
      coming ??= arrival(load).then(
        (exports) => {
          installOnce(exports);
          it.here = exports;
          return exports;
        },
        (failure) => {
          coming = undefined;
          throw failure;
        },
      );
      return coming;
    },
    /** Fetches it while the page rests, as most players need it soon. Whoever saves data waits for it instead. */
    ahead() {
      whenIdle(() => savesData() || fetchPart(load));
    },
    /** For what is shown again all the time: shows it if it is here, else has it shown again once it has come. */
    show(now: (exports: Exports) => void, again: () => unknown) {
      if (it.here) now(it.here);
      else it.bring().then(again, () => {});
    },
    /**
     * Brings it for something that the player does. Who waits for long is told so, and who waits in vain why. Where the same
     * button is pressed again meanwhile, only that press counts: a window would open twice.
     */
    async use<Value>(act: (exports: Exports) => Value): Promise<Awaited<Value> | undefined> {
      const press = it.here ? undefined : globalThis.event;
      const button = press?.type === 'click' && (press.target as Element | null)?.closest('button');
      // A list may need it for each of its rows.
      const isFirst = button && lastPress.get(button) !== press;
      if (button) lastPress.set(button, press);
      const late = isFirst ? setTimeout(toast, LONG, 'One moment…') : undefined;
      const exports = await it.bring().catch((failure) => {
        const { text, way } = whyMissing(failure);
        toast(text, false, way);
        return undefined;
      });
      clearTimeout(late);
      if (button && lastPress.get(button) !== press) return;
      return exports && (await act(exports));
    },
  };
  return it;
}

export function savesData() {
  return (navigator as { connection?: { saveData?: boolean } }).connection?.saveData;
}

type Given<Called> = Called extends (...given: infer Values) => unknown ? Values : never;
type Result<Called> = Called extends (...given: never) => infer Value ? Awaited<Value> : never;

/** A function that comes when it is first called: `const pay = whenCalled(() => import('./paying.ts'), 'pay')`. */
export function whenCalled<Exports extends object, Name extends keyof Exports>(
  load: () => Promise<Exports>,
  name: Name,
) {
  const file = part(load);
  return (...given: Given<Exports[Name]>): Promise<Result<Exports[Name]> | undefined> =>
    file.use((exports) => (exports[name] as (...all: typeof given) => Result<Exports[Name]>)(...given));
}

/** Several may share a file. */
const installed = new WeakSet<object>();

function installOnce(exports: { install?: () => void }) {
  if (installed.has(exports)) return;
  installed.add(exports);
  exports.install?.();
}

/** What to tell a player who waits for a part that can't be had, and the way on where there is one. */
export function whyMissing(failure: unknown): { text: string; way?: Way } {
  if (!(failure instanceof OtherVersion))
    return { text: 'This did not arrive. Check your connection and try again.' };
  const way = { text: 'Load it', press: () => location.reload() };
  return { text: 'There is a new version of the city.', way };
}

/** Some browsers never ask again for a module that they once failed to get: its files must be there before. */
async function arrival<Exports>(load: () => Promise<Exports>) {
  await fetchPart(load);
  const exports = await load();
  await stylesCame();
  return exports;
}

/** The builder leaves nothing in the function but the name of the file. */
async function fetchPart(load: () => unknown) {
  const [, file] = /import\("\.\/(?:parts\/)?([^"]+)"\)/.exec(String(load)) ?? [];
  if (file) await fetchFile(FOLDER + file);
}

function fetchFile(address: string) {
  const known = files.get(address);
  if (known) return known;
  const request = fetchWithImports(address);
  files.set(address, request);
  request.catch(() => files.delete(address));
  return request;
}

/** With its styles: without them it would be seen bare until the page is opened anew. */
async function fetchWithImports(address: string) {
  if (document.querySelector(`link[rel=modulepreload][href$="${address}"]`)) return;
  const answer = await fetchWithTimeout(address);
  if (answer.status === 404) throw new OtherVersion(address);
  if (!answer.ok) throw new Error(`${address}: ${answer.status}`);
  const text = await answer.text();
  const imports = Array.from(text.matchAll(/\b(?:from|import)"\.\/([^"]+)"/g), ([, name]) => FOLDER + name);
  const styles = Array.from(
    text.matchAll(/"(\/vobblehall\/look\/[^"]+\.css\?v=\w+)"/g),
    ([, sheet = '']) => sheet,
  );
  await Promise.all([...imports, ...styles].map(fetchFile));
}
