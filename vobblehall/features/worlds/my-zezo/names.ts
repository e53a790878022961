import { MCNAME } from '../../../../records/worlds/my-zezo/menu.ts';
import { ZEZO } from '../../../map/state.ts';

/** Some buildings have a different name in small cities. */
export function mcName(code: string) {
  return MCNAME.get(code) ?? ZEZO.byCode[code]?.name ?? code;
}
