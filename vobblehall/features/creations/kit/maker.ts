import type { CreationRecord } from '../../../../records/creations/creation.ts';
import type { part } from '../../../core/parts.ts';

/** What tells its maker. */
export type Told = Pick<CreationRecord, 'kind' | 'data'>;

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
  /** The picture in `public/vobblehall/makers/` of what comes out, for its tile. */
  sample?: string;
  /** Where its tile stands; without a place it only goes on with drafts. */
  place?: number;
  /** Whether a draft is one of its own. */
  reopens(draft: Told): boolean;
  /** What such a work is called, where its category doesn't say it. */
  nameOf?(work: CreationRecord): string;
  /** What its owner can do with it on chain, beside selling it. */
  uses?: Use[];
  /** What its maker can do with a draft, beside going on with it. */
  draftUses?: Use[];
  /** What anybody can do with it right on its picture, such as play it. */
  signs?: Use[];
  /** Its picture is a strip of square frames, which are shown in turn. Without them it is a single one. */
  strip?(work: Told): Strip | undefined;
  /** New works that were left unsaved, where the kit doesn't look after them. */
  left?(): LeftWork[];
  /** `part(() => import('./window.ts'))`. It is fetched ahead, as file pickers only open right after a press. */
  file: ReturnType<typeof part<MakerFile>>;
}

export interface LeftWork {
  /** Under which it lies on the device. */
  key: string;
  at?: number | undefined;
  title: string;
  goOn(): unknown;
}

export interface Strip {
  /** Frames, and how many of them are shown in a second. */
  n: number;
  fps: number;
}

export interface Use {
  text: string;
  /** What it does, where only a sign says it. */
  title?: string;
  /** What the title is told by in the languages that have several words for it. */
  meant?: string;
  fits?(work: CreationRecord): boolean;
  press(work: CreationRecord, button: HTMLButtonElement): unknown;
}
