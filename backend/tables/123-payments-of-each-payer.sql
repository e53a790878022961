-- The new payment contract accepts each reference once per payer, amount and receiver. The city's own chain deploys it
-- at the next start. Payments to the old contract still count.
update chain_contracts set role = 'oldCityPay' where role = 'cityPay';
