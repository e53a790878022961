import type { Storage } from '../../../../records/markets/storage.ts';
import { slot } from '../../../core/slot.ts';
import { ZEZO } from '../../../map/state.ts';
import { partsBar } from '../../../panel/parts-bar.ts';
import { type Screen, showScreen } from '../../../panel/screens.ts';

type Part = 'store' | 'vault' | 'trade';

declare module '../../../map/state.ts' {
  interface City {
    /** The part of the storage that is open. */
    storageTab?: Part;
  }
}

const PARTS = [
  ['store', '📦', 'My storage'],
  ['vault', '💎', 'Vault Shop'],
  ['trade', '🤝', 'Trades'],
] as const;

/** What can be done with what is chosen. While nothing can, nothing is. */
export const withChosen = slot((_body: HTMLElement, _storage: Storage) => {});

/** Buttons for where furniture is put to use. */
export const besideStorage = slot((_row: HTMLElement) => {});

/** What fills each part. One without stays out of sight. */
export const storageParts: Partial<Record<Part, Screen>> = {};

export function openPart(part: Part) {
  ZEZO.storageTab = part;
  showScreen('storage');
}

export function showParts(body: HTMLElement) {
  const open = ZEZO.storageTab ?? 'store';
  const parts = PARTS.filter(([part]) => storageParts[part]);
  partsBar(body, 'Storage', parts, open, openPart);
  storageParts[open]?.(body);
}
