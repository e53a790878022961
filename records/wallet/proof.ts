/** What a player signs to prove that a wallet is theirs, dated by the city's clock. The title tells what for. */
export function proofText(title: string, handle: string, wallet: string, at: Date | number) {
  return [title, `Handle: ${handle}`, `Wallet: ${wallet}`, `Issued: ${new Date(at).toISOString()}`].join(
    '\n',
  );
}

/** The title of what asks for play money. */
export const PURSE_TITLE = 'KORLAN Korl Zezo play money';
