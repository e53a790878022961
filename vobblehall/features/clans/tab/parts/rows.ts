import type { ClanMember } from '../../../../../records/clans/clan.ts';
import { avaEl } from '../../../../core/identity/avatar.ts';
import { plink } from '../../../../core/identity/profile.ts';
import { el } from '../../../../shared/elements.ts';

export function personRow(handle: string, line: string, role?: ClanMember['role']) {
  const row = el('div', 'clperson');
  const about = el('div');
  const name = el('b');
  name.append(plink(handle));
  if (role) name.append(el('i', role, role));
  about.append(name, el('small', null, line));
  row.append(avaEl(handle), about);
  return row;
}
