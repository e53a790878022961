import type { Storage } from '../../../../records/markets/storage.ts';
import { slot } from '../../../core/slot.ts';
import { ZEZO } from '../../../map/state.ts';
import { partsBar } from '../../../panel/parts-bar.ts';
import { type Screen, showScreen } from '../../../panel/screens.ts';

type StorageTab = 'store' | 'vault' | 'trade';

declare module '../../../map/state.ts' {
  interface City {
    storageTab?: StorageTab;
  }
}

const PARTS = [
  ['store', '📦', 'My storage'],
  ['vault', '💎', 'Vault Shop'],
  ['trade', '🤝', 'Trades'],
] as const;

/** Adds actions for the selected items. If no feature adds any, items can't be selected. */
export const withChosen = slot((_body: HTMLElement, _storage: Storage) => {});

/** Buttons to places where furniture can be used. Features add theirs. */
export const storageLinks = slot((_row: HTMLElement) => {});

/** The screen of each part. Parts without one are hidden. */
export const storageParts: Partial<Record<StorageTab, Screen>> = {};

export function openPart(part: StorageTab) {
  ZEZO.storageTab = part;
  showScreen('storage');
}

export function showParts(body: HTMLElement) {
  const open = ZEZO.storageTab ?? 'store';
  const parts = PARTS.filter(([part]) => storageParts[part]);
  partsBar(body, 'Storage', parts, open, openPart);
  storageParts[open]?.(body);
}
