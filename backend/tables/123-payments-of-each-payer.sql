-- A reference is now taken once for each payer, sum and receiver. The city's own chain gets the new contract at this
-- start; payments to the one before still count.
update chain_contracts set role = 'oldCityPay' where role = 'cityPay';
