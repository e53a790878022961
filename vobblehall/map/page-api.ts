import { get, heed } from '../core/backend.ts';
import { avaEl } from '../core/identity/avatar.ts';
import { signIn } from '../core/identity/sign-in.ts';
import { toast } from '../core/message.ts';
import { goBack } from '../core/overlays.ts';
import { AUTH, signOut, verified } from '../core/player.ts';
import { applySettings } from '../core/settings.ts';
import { $ } from '../shared/elements.ts';
import { CUR } from './light/light.ts';
import { cgGo, hasScreen, panelAsked, v5World, zezoDraw, zezoMaps, zezoPanel } from './showing.ts';
import { ZEZO } from './state.ts';
import { refuses } from './sync/refusing.ts';
import { onCanvas, zoomAt } from './view/camera.ts';

/** The city's only door for the page's other scripts: the phone shell and the effects over the map. */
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
  /** Builds the panel again, another one when a key is given. */
  panel(key?: string) {
    if (key) ZEZO.tabv = key;
    zezoPanel();
    if (key) panelAsked('screen');
  },
  select(x: number, y: number) {
    ZEZO.sel = { x, y };
    zezoPanel();
    panelAsked('card');
  },
  applySettings: () => applySettings(),
  /** Reads a view, unless nothing has changed there since. */
  read: <Row>(query: string) => get<Row[]>(query),
  /** Whoever asks the server past the game shows it the answers: else `read` doesn't know what they have changed. */
  heed,
  signIn,
  signOut: () => signOut(),
  /** The signed-in player's handle and avatar; null for guests. */
  who() {
    return verified() && AUTH ? { h: AUTH.handle, a: AUTH.avatar ?? null } : null;
  },
  /** A player's face, which changes where they choose another look. */
  face: (handle: string, avatar: string) => avaEl(handle, avatar),
  /** Closes the window with a stock's chart. */
  closeModal() {
    $('modal')?.toggleAttribute('hidden', true);
    $('mchart')?.replaceChildren();
  },
  toast: (text: string) => toast(text),
  /** Tells every message to the listener before it shows, and whether it is the city's refusal. */
  onToast(listener: (text: string, isRefusal: boolean) => void) {
    toast.wrap('listener', (show) => (text, isNews, way) => {
      try {
        listener(text, refuses(text));
      } catch (error) {
        console.error(error);
      }
      show(text, isNews, way);
    });
  },
  /** Runs the listener after each time the panel has been built. */
  onPanel(listener: () => void) {
    zezoPanel.after('listener', () => listener());
  },
};

export function install() {
  window.__zezoApi = pageApi;
}
