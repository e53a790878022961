import { MCNAME } from '../../../../records/worlds/my-zezo/menu.ts';
import { ZEZO } from '../../../map/state.ts';

/** What a building of small cities is called. */
export function mcName(code: string) {
  return MCNAME.get(code) ?? ZEZO.byCode[code]?.name ?? code;
}
