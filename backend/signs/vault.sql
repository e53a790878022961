-- Furniture sold of each kind, as the supply is limited.
select code, count(*) from furniture group by code
