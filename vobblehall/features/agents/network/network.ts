import { zezoFocus } from '../../../map/view/camera.ts';
import { NETWORK, readNetwork } from './state.ts';

/** The Agent Network, for scripts beside the game. */
export const netApi = { load: readNetwork, state: NETWORK, focus: zezoFocus };

export function install() {
  globalThis.__netApi = netApi;
}
