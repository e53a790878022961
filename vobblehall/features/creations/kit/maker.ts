import type { CreationRecord } from '../../../../records/creations/creation.ts';
import type { part } from '../../../core/parts.ts';

/** The parts of a work that tell which maker it belongs to. */
export type WorkContent = Pick<CreationRecord, 'kind' | 'data'>;

interface MakerFile {
  open(draft: CreationRecord | null): unknown;
}

/** A tool with which players make works. Listed in `makers/makers.ts`. */
export interface Maker {
  /** Identifies unsaved works on the device. */
  key: string;
  icon: string;
  title: string;
  /** The description on its tile. */
  line: string;
  /** An example picture for its tile, in `public/vobblehall/makers/`. */
  sample?: string;
  /** The position of its tile. Without one, the maker only opens drafts. */
  place?: number;
  /** Whether it opens this draft. */
  reopens(draft: WorkContent): boolean;
  /** Names a work if its category isn't specific enough. */
  nameOf?(work: CreationRecord): string;
  /** What owners can do with a work on chain, besides selling it. */
  uses?: Use[];
  /** What makers can do with a draft, besides editing it. */
  draftUses?: Use[];
  /** Buttons on the picture that all players can use, such as to play a song. */
  signs?: Use[];
  /** Describes animated pictures, which are strips of square frames. Undefined for others. */
  strip?(work: WorkContent): Strip | undefined;
  /** Unsaved new works, if the kit doesn't store them. */
  left?(): UnsavedWork[];
  /**
   * The code, as `part(() => import('./window.ts'))`. Loaded in advance, as file pickers only open right after a press.
   */
  file: ReturnType<typeof part<MakerFile>>;
}

export interface UnsavedWork {
  /** The key in the device's storage. */
  key: string;
  at?: number | undefined;
  title: string;
  resume(): unknown;
}

interface Strip {
  /** The number of frames, and how many are shown per second. */
  n: number;
  fps: number;
}

export interface Use {
  text: string;
  title?: string;
  /** Context for translators, if the title has several meanings. */
  meant?: string;
  fits?(work: CreationRecord): boolean;
  press(work: CreationRecord, button: HTMLButtonElement): unknown;
}
