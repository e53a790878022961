/** Matches links, contract addresses and typical phrases of scammers. */
export const BAD =
  /https?:\/\/|www\.|\.(com|io|xyz|net|org|app|gg|me|co|finance|vip)\b|t\.me|0x[0-9a-f]{6,}|telegram|whatsapp|discord|airdrop|giveaway|dm me|seed phrase|private key|wallet connect|claim now/i;
