import { rpc } from '../../../core/backend.ts';
import { textOf } from '../../../core/errors.ts';
import { verified } from '../../../core/player.ts';
import { myKey } from '../../../map/plots/identity.ts';
import { v5World, zezoPanel } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { zezoFocus } from '../../../map/view/camera.ts';
import { closePanel } from '../../../panel/phone-panel.ts';
import { placeChecker } from '../../../panel/where-pressed.ts';
import { requestOrder } from '../../../shared/request-order.ts';
import { v3Visit } from '../../hall/visit.ts';
import { mcLoad } from './loading.ts';
import { cityMiddle, MY_ZEZO } from './state.ts';

const newRequest = requestOrder();

export async function visitCity(handle = '') {
  const { isLatest } = newRequest();
  const isHere = placeChecker();
  const name = handle.toLowerCase() === myKey() ? '' : handle;
  const failure = name && (await whyClosed(name));
  // The player has gone elsewhere.
  if (!isLatest() || !isHere()) return;
  // Without a small city, shows the player's land on the main map.
  if (textOf(failure) === 'no_zezo') return v3Visit(name);
  if (failure) return refuse(failure);
  closePanel();
  if (ZEZO.world !== MY_ZEZO) v5World(MY_ZEZO);
  ZEZO.tabv = 'mycity';
  try {
    await mcLoad(name);
    showMiddle();
  } catch (error) {
    refuse(error);
  }
  zezoPanel();
  if (name && verified()) rpc('empire_mycity_visit', { p_handle: name }).catch(() => {});
}

async function whyClosed(handle: string): Promise<unknown> {
  try {
    await rpc('empire_mycity_get', { p_handle: handle });
  } catch (error) {
    return error;
  }
}

export function showMiddle() {
  const { x, y } = cityMiddle();
  if (ZEZO.world === MY_ZEZO) zezoFocus(x, y);
}
