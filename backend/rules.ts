import type { Rules } from './define.ts';
import * as endings from './endings.ts';

/** What features add to the rules of others, a list for each kind. */
export const rules: Rules = { endings };
