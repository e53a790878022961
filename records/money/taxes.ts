/** The city's part of each deal between players in coins, in per cent. */
export const taxes = { sale: 5, gift: 5, rental: 5, bet: 5 };
