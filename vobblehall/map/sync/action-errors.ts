import { MIN_DONATION } from '../../../records/clans/own-clan.ts';
import { NAME } from '../../../records/creations/creation.ts';
import { ERR, errText, findMessage, Refusal, rephrase, textOf } from '../../core/errors.ts';

/** Messages by the error codes of the city. Features add their own, or better ones. */
export const CERR: Record<string, string> = Object.assign(Object.create(null), {
  bad_price: 'Enter a valid price.',
  price_changed: 'The price has just changed. Have a look at the new one.',
  not_yours: 'That is not your plot.',
  no_player: 'That player does not exist. Check the name.',
  sign_in: 'Sign in with X or an email account to build.',
  in_debt: 'You are in debt. Sell something or trade back into profit first.',
  no_coins: 'Not enough coins.',
  level_low: 'Your empire level is too low for that.',
  too_small: `The minimum is ${MIN_DONATION} coins.`,
  holder_only: 'This building is for $KORL holders. Link a wallet that holds enough $KORL.',
  pays_no_rent: 'It pays no rent for now, as its owner holds too little $KORL.',
  bad_handle: 'That player is not in Korl Zezo yet.',
  listing_gone: 'That is no longer available.',
  own_listing: 'That one is yours.',
  gives_too_much: 'That is more than you can give away yet. It grows with your rent.',
  play_money:
    'The city takes any play money. Other players take no more than your shops have earned, and little at a time.',
  gets_too_much: 'You got a lot from other players lately. Try again in some days.',
  gets_too_much_at_once:
    'That is more than you can get from other players at once. Try less, or pay more for it.',
  other_gives_too_much: 'That is more than the other player can give away yet. It grows with their rent.',
  other_gets_too_much:
    'The other player got a lot from others lately. Try a smaller amount, or again in some days.',
  other_gets_too_much_at_once: 'That is more than the other player can get at once. Try a smaller amount.',
  same_network:
    'You two share a home or a network. There, only who has earned much more can give the other one something.',
  unpaid_deals: 'That is too much for one of you while other deals wait to be paid. Try again tomorrow.',
  bad_amount: 'Enter an amount of coins.',
  too_many: "That's the limit.",
  bad_name: `Give it a name of ${NAME.least} to ${NAME.most} characters.`,
  listing_busy: 'Someone is paying for this right now. Try again in a few minutes.',
  bad_days: 'Choose a valid number of days.',
});

/** Other messages for the same codes, by the start of a procedure's name. */
export const refusalsOf: Record<string, Record<string, string>> = {};

/** The message for a refusal. If the page itself refuses something, `refusing` is the procedure that would. */
export function cityErr(error: unknown, refusing?: string) {
  const procedure = refusing ?? String(Object(error).asked);
  const prefix = Object.keys(refusalsOf).find((start) => procedure.startsWith(start));
  const text = textOf(error);
  return (
    findMessage(refusalsOf[prefix ?? ''] ?? {}, error) ??
    findMessage(CERR, error) ??
    // Any procedure may refuse with these codes. In errors of wallets, the same words have other meanings.
    (error instanceof Refusal ? findMessage(ERR, error) : undefined) ??
    // Some errors of the page are already a message.
    (isRefusal(text) ? text : undefined)
  );
}

/** The message to show for a refusal. */
export function cErr(error: unknown, refusing?: string) {
  return cityErr(error, refusing) ?? errText(error);
}

/** The message for a failed payment. As money is at stake, shows unknown errors as they are. */
export function payErr(error: unknown) {
  const message = cityErr(error) ?? rephrase(error);
  if (message) return message;
  console.error('A payment failed', error);
  return `Payment error: ${textOf(error)
    .replace(/[\r\n]+/g, ' ')
    .slice(0, 120)}`;
}

/** Whether a text is one of these messages. */
export function isRefusal(message: string) {
  return [CERR, ERR, ...Object.values(refusalsOf)].some((sentences) =>
    Object.values<string>(sentences).includes(message),
  );
}
