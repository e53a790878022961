import type { CreationRecord } from '../../../../records/creations/creation.ts';
import type { part } from '../../../core/parts.ts';

/** The file of a maker's window. */
interface MakerFile {
  /** Begins a new work, or goes on with a draft. */
  open(draft: CreationRecord | null): unknown;
}

/** Something that players make works with. A line in `makers/makers.ts` puts it into the Builder Centre. */
export interface Maker {
  /** What isn't saved yet is kept under this. */
  key: string;
  icon: string;
  title: string;
  /** What it is for, on its tile. */
  line: string;
  /** Where its tile stands; without a place it only goes on with drafts. */
  place?: number;
  /** Whether a draft is one of its own. */
  reopens(draft: CreationRecord): boolean;
  /** What such a work is called, where its category doesn't say it. */
  nameOf?(work: CreationRecord): string;
  /** What its owner can do with it on chain, beside selling it. */
  uses?: Use[];
  /** `part(() => import('./window.ts'))`. It is fetched ahead, as file pickers only open right after a press. */
  file: ReturnType<typeof part<MakerFile>>;
}

export interface Use {
  text: string;
  fits?(work: CreationRecord): boolean;
  press(work: CreationRecord, button: HTMLButtonElement): unknown;
}
