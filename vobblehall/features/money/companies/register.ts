/** What the page knows of the city's companies. */
import type { CityCompany } from '../../../../records/markets/companies.ts';
import { rpc } from '../../../core/backend.ts';
import { onWho } from '../../../core/player.ts';
import { cErr } from '../../../map/sync/action-errors.ts';
import { refreshScreen } from '../../../panel/screens.ts';

const FRESH = 15_000;

interface Register {
  list?: CityCompany[] | undefined;
  failure: string;
}

export const COS: Register = { failure: '' };

let askedAt = 0;
let latest = 0;

/** Reads the companies, unless that was just done or `force` insists. */
export async function readCompanies(force = false) {
  if (!force && Date.now() - askedAt < FRESH) return;
  askedAt = Date.now();
  const asked = ++latest;
  const answer = await rpc<CityCompany[] | null>('empire_companies_info').catch(cErr);
  // An older answer may come last.
  if (asked !== latest) return;
  COS.failure = typeof answer === 'string' ? answer : '';
  if (typeof answer !== 'string') COS.list = answer ?? [];
  refreshScreen('shares');
}

/** Keeps what came with an action, before the panel is built again. */
export function keepCompanies(list: CityCompany[]) {
  latest++;
  COS.list = list;
  askedAt = Date.now();
}

export function forgetOnSignIn() {
  onWho.after('companies', () => {
    latest++;
    COS.list = undefined;
    askedAt = 0;
  });
}
