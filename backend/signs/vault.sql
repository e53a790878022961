-- Of each thing for the home only so many are ever sold.
select code, count(*) from furniture group by code
