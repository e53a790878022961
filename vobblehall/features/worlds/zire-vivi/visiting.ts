import { once } from '../../../core/backend.ts';
import { toast } from '../../../core/message.ts';
import { verified } from '../../../core/player.ts';
import { myKey } from '../../../map/plots/identity.ts';
import { v5World, zezoPanel } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { zezoLoad } from '../../../map/sync/loading.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { coins } from '../../../panel/coins.ts';
import { closePanel } from '../../../panel/phone-panel.ts';
import { showScreen } from '../../../panel/screens.ts';
import { takeTool } from './building/hand.ts';
import { pkLoad, switchPark } from './loading.ts';
import type { ParkVisit } from './parks.ts';
import { ZIRE_VIVI } from './state.ts';

export async function openPark(owner = '', { tool, fee }: ParkVisit = {}) {
  const name = owner.toLowerCase() === myKey() ? '' : owner;
  if (!name && !verified()) {
    refuse('sign_in');
    return showScreen('parks');
  }
  switchPark(name);
  closePanel();
  if (ZEZO.world === ZIRE_VIVI) {
    ZEZO.tabv = 'park';
    zezoPanel();
  } else v5World(ZIRE_VIVI);
  if (name && verified()) void payTicket(name, fee);
  if (!tool) return;
  await pkLoad();
  takeTool(tool);
}

/** The player has seen the price on the button. */
async function payTicket(p_handle: string, p_fee?: number) {
  try {
    const { fee } = await once('empire_park_ticket', { p_handle, p_fee });
    if (!fee) return;
    toast(`🎟️ Ticket paid: ${coins(fee)} to ${p_handle}`);
    await zezoLoad(true);
  } catch (error) {
    refuse(error);
  }
}
