import { fetchWithTimeout } from '../shared/fetch-with-timeout.ts';
import { whenIdle } from './idle.ts';
import { type MessageAction, toast } from './message.ts';
import { stylesLoaded } from './styles.ts';

export type Part = ReturnType<typeof part<object>>;

const FOLDER = '/vobblehall/parts/';
/** Milliseconds until the player is told to wait, as they would press again. */
const WAIT_MESSAGE_MS = 1000;

/** The server has a new version without this file, so the page has to be reloaded. */
export class NewVersion extends Error {}

/** The last press of each button that is waiting for a part. */
const lastPress = new WeakMap<Element, Event>();

const files = new Map<string, Promise<unknown>>();

/** A part of the game that loads on first use: `part(() => import('./editor.ts'))`. Runs its `install()` once. */
export function part<Exports extends object>(load: () => Promise<Exports>) {
  let loading: Promise<Exports> | undefined;
  const loader = {
    /** Its exports, once loaded. */
    loaded: undefined as Exports | undefined,
    load() {
      loading ??= loadFiles(load).then(
        (exports) => {
          installOnce(exports);
          loader.loaded = exports;
          return exports;
        },
        (failure) => {
          loading = undefined;
          throw failure;
        },
      );
      return loading;
    },
    /** Preloads the file while the page is idle, unless the player saves data. */
    preload() {
      whenIdle(() => isDataSaverOn() || fetchPart(load));
    },
    /** For frequent updates. Calls `now` if the part is loaded. Otherwise loads it, and then calls `otherwise`. */
    show(now: (exports: Exports) => void, otherwise: () => unknown) {
      if (loader.loaded) now(loader.loaded);
      else loader.load().then(otherwise, () => {});
    },
    /** Loads the part for an action. If the player presses the button again meanwhile, only the last press counts. */
    async use<Value>(act: (exports: Exports) => Value): Promise<Awaited<Value> | undefined> {
      const press = loader.loaded ? undefined : globalThis.event;
      const button = press?.type === 'click' && (press.target as Element | null)?.closest('button');
      // One press may need the part several times, such as for each row of a list.
      const isFirst = button && lastPress.get(button) !== press;
      if (button) lastPress.set(button, press);
      const late = isFirst ? setTimeout(toast, WAIT_MESSAGE_MS, 'One moment…') : undefined;
      const exports = await loader.load().catch((failure) => {
        const { text, action } = describeFailure(failure);
        toast(text, false, action);
        return undefined;
      });
      clearTimeout(late);
      if (button && lastPress.get(button) !== press) return;
      return exports && (await act(exports));
    },
  };
  return loader;
}

export function isDataSaverOn() {
  return (navigator as { connection?: { saveData?: boolean } }).connection?.saveData;
}

type ArgumentsOf<Called> = Called extends (...given: infer Values) => unknown ? Values : never;
type ResultOf<Called> = Called extends (...given: never) => infer Value ? Awaited<Value> : never;

/** A function that loads when it is first called: `const pay = whenCalled(() => import('./paying.ts'), 'pay')`. */
export function whenCalled<Exports extends object, Name extends keyof Exports>(
  load: () => Promise<Exports>,
  name: Name,
) {
  const file = part(load);
  return (...args: ArgumentsOf<Exports[Name]>): Promise<ResultOf<Exports[Name]> | undefined> =>
    file.use((exports) => (exports[name] as (...all: typeof args) => ResultOf<Exports[Name]>)(...args));
}

/** Several parts may share a file. */
const installed = new WeakSet<object>();

function installOnce(exports: { install?: () => void }) {
  if (installed.has(exports)) return;
  installed.add(exports);
  exports.install?.();
}

export function describeFailure(failure: unknown): { text: string; action?: MessageAction } {
  if (!(failure instanceof NewVersion))
    return { text: 'This did not arrive. Check your connection and try again.' };
  const action = { text: 'Load it', press: () => location.reload() };
  return { text: 'There is a new version of the city.', action };
}

/** Loads all files first, as some browsers never retry a module that has failed to load. */
async function loadFiles<Exports>(load: () => Promise<Exports>) {
  await fetchPart(load);
  const exports = await load();
  await stylesLoaded();
  return exports;
}

/** The bundled function contains nothing but the name of the file. */
async function fetchPart(load: () => unknown) {
  const [, file] = /import\("\.\/(?:parts\/)?([^"]+)"\)/.exec(String(load)) ?? [];
  if (file) await fetchFile(FOLDER + file);
}

function fetchFile(address: string) {
  const cached = files.get(address);
  if (cached) return cached;
  const request = fetchWithImports(address);
  files.set(address, request);
  request.catch(() => files.delete(address));
  return request;
}

/** Includes the styles, as the part would be shown without them otherwise. */
async function fetchWithImports(address: string) {
  if (document.querySelector(`link[rel=modulepreload][href$="${address}"]`)) return;
  const answer = await fetchWithTimeout(address);
  if (answer.status === 404) throw new NewVersion(address);
  if (!answer.ok) throw new Error(`${address}: ${answer.status}`);
  const text = await answer.text();
  const imports = Array.from(text.matchAll(/\b(?:from|import)"\.\/([^"]+)"/g), ([, name]) => FOLDER + name);
  const styles = Array.from(
    text.matchAll(/"(\/vobblehall\/look\/[^"]+\.css\?v=\w+)"/g),
    ([, url = '']) => url,
  );
  await Promise.all([...imports, ...styles].map(fetchFile));
}
