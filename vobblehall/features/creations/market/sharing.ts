import type { CreationRecord } from '../../../../records/creations/creation.ts';
import { pts } from '../../../shared/format.ts';
import { gameAddress } from '../../../shared/sharing.ts';
import { shareLink } from '../../markets/marketplace/sharing.ts';

export function addressOf({ id }: Pick<CreationRecord, 'id'>) {
  return `${gameAddress()}?cr=${id}#city`;
}

export function crShare(work: CreationRecord) {
  const { name, price } = work;
  const post = `"${name}" on the Korl Zezo market${price ? ` for ${pts(price)} $KORL` : ''} 🏙️`;
  return shareLink({ title: name, text: post, url: addressOf(work) }, '🔗 Link copied. Share it anywhere.');
}
