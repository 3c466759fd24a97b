console.log('Not started yet');
