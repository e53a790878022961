import { get, invalidateChanged } from '../core/backend.ts';
import { avaEl } from '../core/identity/avatar.ts';
import { signIn } from '../core/identity/sign-in.ts';
import { toast } from '../core/message.ts';
import { goBack } from '../core/overlays.ts';
import { AUTH, signOut, verified } from '../core/player.ts';
import { applySettings } from '../core/settings.ts';
import { $ } from '../shared/elements.ts';
import { CUR } from './light/light.ts';
import { cgGo, hasScreen, panelRequested, v5World, zezoDraw, zezoMaps, zezoPanel } from './showing.ts';
import { ZEZO } from './state.ts';
import { refuses } from './sync/refusing.ts';
import { onCanvas, zoomAt } from './view/camera.ts';

/** The city's interface to the page's other scripts: the phone game, and the effects over the map. */
export const pageApi = {
  zezo: () => ZEZO,
  env: () => CUR,
  draw: zezoDraw,
  zoomAt,
  onCanvas,
  world: (world: number) => v5World(world),
  maps: () => zezoMaps(),
  go: (target: string) => cgGo(target),
  hasScreen: (key: string) => hasScreen(key),
  back: () => goBack(),
  /** Rebuilds the panel, with another screen if a key is given. */
  panel(key?: string) {
    if (key) ZEZO.tabv = key;
    zezoPanel();
    if (key) panelRequested('screen');
  },
  select(x: number, y: number) {
    ZEZO.sel = { x, y };
    zezoPanel();
    panelRequested('card');
  },
  applySettings: () => applySettings(),
  /** Reads a view through the cache. */
  read: <Row>(query: string) => get<Row[]>(query),
  /** Needed after requests that bypass the game, or `read` would return stale data. */
  invalidateChanged,
  signIn,
  signOut: () => signOut(),
  /** The signed-in player's name and avatar; null for guests. */
  who() {
    return verified() && AUTH ? { h: AUTH.handle, a: AUTH.avatar ?? null } : null;
  },
  /** A player's picture, which is updated when they change it. */
  face: (handle: string, avatar: string) => avaEl(handle, avatar),
  /** Closes the window with a stock's chart. */
  closeModal() {
    $('modal')?.toggleAttribute('hidden', true);
    $('mchart')?.replaceChildren();
  },
  toast: (text: string) => toast(text),
  /** Passes each message to the listener before it is shown, and whether the city has refused something. */
  onToast(listener: (text: string, isRefusal: boolean) => void) {
    toast.wrap('listener', (show) => (text, isNews, action) => {
      try {
        listener(text, refuses(text));
      } catch (error) {
        console.error(error);
      }
      show(text, isNews, action);
    });
  },
  /** Calls the listener each time the panel was rebuilt. */
  onPanel(listener: () => void) {
    zezoPanel.after('listener', () => listener());
  },
};

export function install() {
  window.__zezoApi = pageApi;
}
