/** What a player signs to prove that a wallet is theirs. The title tells what for. */
export function proofText(title: string, handle: string, wallet: string, at = new Date()) {
  return [title, `Handle: ${handle}`, `Wallet: ${wallet}`, `Issued: ${at.toISOString()}`].join('\n');
}

/** The title of what asks for play money. */
export const PURSE_TITLE = 'KORLAN Korl Zezo play money';
