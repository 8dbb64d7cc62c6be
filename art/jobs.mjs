// What there is to make. This list is read at every build, so it loads nothing heavy: the modules named here do.
// A job is made anew when its module, the files it `uses`, its arguments or anything in lib/ change.
// `weight`: long jobs start first.
export const jobs = () => [
  {id: 'theme/ui', module: 'theme', make: 'theme', weight: 9},
  {id: 'fonts', module: 'fonts', make: 'fonts'},
];
